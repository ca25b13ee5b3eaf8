#pragma once

#include "Gameplay/BattleViews/BattleCamera.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

class BattleScene;
struct AbilityStaticData;

// Shows a skill. A robot that helps stays in its place. For a blow, time almost stops: only the attacker and its
// victims are visible, enlarged, in the poses from the ability's data.
class StagedSkill : public Attachment {
public:
    explicit StagedSkill(Node& scene);

    Task<> ShowAsync(SkillPresentation show);
    void Prepare(const UnitPtr& robot, const AbilityPtr& ability); // null: ends the preparation
    void StopAnimations();

    // For units that are hit while the skill is shown
    void ShowHpChange(UnitView& view, HpChange kind); // waits until the blow is over, if one is shown
    void RecordMiss(UnitView& view) { _missedVictims.push_back(&view); }

private:
    Task<> ShowAttackAsync(SkillPresentation show);
    Task<> ShowSupportAsync(SkillPresentation show);
    Task<> ShowFrozenHitAsync(SkillPresentation show);
    Task<> ReturnAsync(UnitPtr robot, Units victims);
    void ShowAction(UnitView& robot, const AbilityStaticData& look);
    void MoveAllToPoses(const SkillPresentation& show, UnitView& robot, const std::vector<UnitView*>& victims);
    void ShowHitReaction(UnitView& victim, const UnitView& robot, const AbilityStaticData& look);
    void HideOthers(const SkillPresentation& show);
    void SetAttackInProgress(bool state);
    void PlayExecuteSound(const AbilityStaticData& look);
    void RestoreMusicVolume();
    void ShowParticles(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims);
    void RemoveParticles();

    BattleScene& _scene;
    std::vector<Handle<View>> _particles;
    // effects of the chosen ability; true: removed before the action
    std::vector<std::pair<Handle<View>, bool>> _preparation;
    Handle<UnitView> _preparing;
    std::vector<std::pair<Handle<UnitView>, HpChange>> _delayedHpChanges; // updated after the blow
    std::vector<const UnitView*> _missedVictims;                          // victims of the last blow
    std::optional<Duration> _musicFade;                                   // set while the music is lowered
    Latest _show;
};

} // namespace vettle

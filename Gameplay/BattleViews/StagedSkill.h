#pragma once

#include "Gameplay/BattleViews/BattleCamera.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

class BattleScene;
struct AbilityStaticData;

// A skill as it is seen. Who helps does it where he stands. For a blow time seems to stand still: only those whom it
// concerns are there, closer, in the poses that its data tells.
class StagedSkill : public Attachment {
public:
    explicit StagedSkill(Node& scene);

    Task<> ShowAsync(SkillShow show);
    void Prepare(const UnitPtr& robot, const AbilityPtr& ability); // null: put down again
    void Abandon();

    // Of who is hit while it is shown
    void ShowHpChange(UnitView& view, HpChange kind); // after the blow, if there is one
    void Miss(UnitView& view) { _missed.push_back(&view); }

private:
    Task<> ShowBlowAsync(SkillShow show);
    Task<> ShowHelpAsync(SkillShow show);
    Task<> FreezeAsync(SkillShow show);
    Task<> ReturnAsync(UnitPtr robot, Units victims);
    void ShowAction(UnitView& robot, const AbilityStaticData& look);
    void TakePoses(const SkillShow& show, UnitView& robot, const std::vector<UnitView*>& victims);
    void ShowHurt(UnitView& victim, const UnitView& robot, const AbilityStaticData& look);
    void HideOthers(const SkillShow& show);
    void SetAttackInProgress(bool state);
    void PlayExecuteSound(const AbilityStaticData& look);
    void RaiseMusic();
    void ShowParticles(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims);
    void DropParticles();

    BattleScene& _scene;
    std::vector<Handle<View>> _particles;
    std::vector<std::pair<Handle<View>, bool>> _preparation; // of the one that is chosen: does it go before the action?
    Handle<UnitView> _preparing;
    std::vector<std::pair<Handle<UnitView>, HpChange>> _waitingBars; // until the blow is over
    std::vector<const UnitView*> _missed;                            // by the last blow
    std::optional<Duration> _musicFade;                              // while it is low
    Latest _show;
};

} // namespace vettle

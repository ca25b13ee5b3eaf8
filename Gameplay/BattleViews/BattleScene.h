#pragma once

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/BossFightNpcPreview.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

class Battle;
struct AbilityStaticData;
struct BattleEffectStaticData;
struct DamageResult;
struct PopUpsStaticData;

// The fight as it is seen: its place, its fighters, and the camera. It only shows what a battle tells.
class BattleScene : public View {
public:
    BattleScene();
    void ShowBattleground(const TemplateId& environment);
    Battleground* GetBattleground() const { return _battleground.Get(); }
    void SetBattleground(Battleground& place) { _battleground = place; } // the last one stays where it is

    UnitView* Find(const Unit& unit) const; // null if it isn't there
    UnitView* Find(const UnitPtr& unit) const { return unit ? Find(*unit) : nullptr; }

    // What `BattlePresentation` asks for
    Task<> AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability);
    Task<> ShowSkillAsync(SkillShow show);
    Task<> ShowEffectAsync(UnitPtr robot, std::shared_ptr<const SkillEffect> effect, bool isTick);
    Task<> ShowPassiveAsync(PassiveShow show);
    Task<> ShowDeathAsync(UnitPtr robot);
    Task<> ShowFallAndRiseAsync(PassiveShow show);
    Task<> ShowWaveAsync(Units enemies);

    void AddUnit(const UnitPtr& unit);
    void MoveUnit(const UnitPtr& unit);
    void RemoveUnit(const UnitPtr& unit);
    void ShowHpChange(const UnitPtr& unit, HpChange kind, float change);
    void ShowHit(const UnitPtr& victim, const DamageResult& damage);
    void ShowHeal(const UnitPtr& unit, float amount);
    void PrepareAbility(const UnitPtr& robot, const AbilityPtr& ability);
    void ShowBossPreview(const UnitLevelData* boss); // null: none
    void SendWinnersHome();
    void Abandon(); // whatever is being shown, and everybody stands in his place again

private:
    void OnCreated() override;
    void OnLateUpdate() override;
    void LetCheer(Team winner);
    void Rest(UnitView& view) const; // after whatever it has played

    UnitPlace PlaceOf(const Unit& unit) const;
    Task<> ShowBlowAsync(SkillShow show);
    Task<> ShowHelpAsync(SkillShow show);
    Task<> FreezeAsync(SkillShow show);
    Task<> ReturnAsync(UnitPtr robot, Units victims, bool isBlow);
    void Pose(UnitView& view, Vector2 metres, Vector2 offset, float size, Duration length);
    void ZoomTo(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims);
    void HideOthers(const SkillShow& show);
    void SetAttackInProgress(bool state);
    void ShowAction(UnitView& robot, const AbilityStaticData& look);
    void PlayExecuteSound(const AbilityStaticData& look);
    void RaiseMusic();
    void ShowParticles(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims);
    void DropParticles();
    std::vector<UnitView*> FindAll(const Units& units) const;
    void FitCamera();

    std::vector<std::pair<const Unit*, Handle<UnitView>>> _views;
    Handle<Battleground> _battleground;
    Handle<BossFightNpcPreview> _bossPreview;
    std::optional<Team> _cheering;
    std::vector<Handle<UnitView>> _winners;                  // of a fight that is over: they stay until others come
    std::vector<Handle<View>> _particles;                    // of the skill that is being shown
    std::vector<std::pair<Handle<View>, bool>> _preparation; // of the one that is chosen: does it go before the action?
    Handle<UnitView> _preparing;
    std::vector<std::pair<Handle<UnitView>, HpChange>> _waitingBars; // until the blow is over
    std::vector<const UnitView*> _missed;                            // by the last blow
    bool _isFrozen = false;
    std::optional<Duration> _musicFade; // while it is low
    Latest _show;
    LatestTween _zoom, _pan;
};

} // namespace vettle

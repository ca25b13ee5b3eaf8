#pragma once

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/BossFightNpcPreview.h"
#include "Gameplay/BattleViews/StagedSkill.h"

namespace vettle {

struct DamageResult;

// The visible part of a battle: battleground, fighters and camera. It shows what happens and decides nothing.
class BattleScene : public View {
public:
    BattleScene();
    void ShowBattleground(const TemplateId& environment);
    Battleground* GetBattleground() const { return _battleground.Get(); }
    void SetBattleground(Battleground& place) { _battleground = place; } // the previous one is not removed

    UnitView* Find(const Unit& unit) const; // null: the unit has no view
    UnitView* Find(const UnitPtr& unit) const { return unit ? Find(*unit) : nullptr; }
    std::vector<UnitView*> FindAll(const Units& units) const; // leaves out units without a view
    std::vector<UnitView*> Fighters() const;

    BattleCamera camera;
    StagedSkill& skill;

    // Called through `BattlePresentation`
    Task<> AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability);
    Task<> ShowEffectAsync(UnitPtr robot, std::shared_ptr<const SkillEffect> effect, bool isTick);
    Task<> ShowPassiveAsync(PassivePresentation show);
    Task<> ShowDeathAsync(UnitPtr robot);
    Task<> ShowFallAndRiseAsync(PassivePresentation show);
    Task<> ShowWaveAsync(Units enemies);

    void AddUnit(const UnitPtr& unit);
    void MoveUnit(const UnitPtr& unit);
    void RemoveUnit(const UnitPtr& unit);
    void ShowHpChange(const UnitPtr& unit, HpChange kind, float change);
    void ShowHit(const UnitPtr& victim, const DamageResult& damage);
    void ShowHeal(const UnitPtr& unit, float amount);
    void ShowBossPreview(const UnitLevelData* boss); // null removes the preview
    void RemoveWinners();
    void StopAnimations(); // stops all animations and returns the fighters to their places

private:
    void OnCreated() override;
    void OnLateUpdate() override;
    void FadeSides(bool isOn);
    void StartCheering(Team winner);
    void PlayRestAnimation(UnitView& view) const; // plays the idle or the victory animation

    UnitPlace PlaceOf(const Unit& unit) const;

    Part<Scenery> _sides{this, "sides"}; // marks the two sides while the player chooses robots
    std::vector<std::pair<const Unit*, Handle<UnitView>>> _views;
    Handle<Battleground> _battleground;
    Handle<BossFightNpcPreview> _bossPreview;
    LatestTween _sidesFade;
    std::optional<Team> _cheeringTeam;
    std::vector<Handle<UnitView>> _winners; // of the previous fight; they stay until new fighters arrive
};

} // namespace vettle

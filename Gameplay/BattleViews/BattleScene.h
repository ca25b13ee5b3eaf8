#pragma once

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/BossFightNpcPreview.h"
#include "Gameplay/BattleViews/StagedSkill.h"

namespace vettle {

class Battle;
struct DamageResult;

// The fight as it is seen: its place, its fighters, and the camera. It only shows what a battle tells.
class BattleScene : public View {
public:
    BattleScene();
    void ShowBattleground(const TemplateId& environment);
    Battleground* GetBattleground() const { return _battleground.Get(); }
    void SetBattleground(Battleground& place) { _battleground = place; } // the last one stays where it is

    UnitView* Find(const Unit& unit) const; // null if it isn't there
    UnitView* Find(const UnitPtr& unit) const { return unit ? Find(*unit) : nullptr; }
    std::vector<UnitView*> FindAll(const Units& units) const; // those who are there
    std::vector<UnitView*> Fighters() const;

    BattleCamera camera;
    StagedSkill& skill;

    // What `BattlePresentation` asks for
    Task<> AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability);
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
    void ShowBossPreview(const UnitLevelData* boss); // null: none
    void SendWinnersHome();
    void Abandon(); // whatever is being shown, and everybody stands in his place again

private:
    void OnCreated() override;
    void OnLateUpdate() override;
    void LightSides(bool isOn);
    void LetCheer(Team winner);
    void Rest(UnitView& view) const; // after whatever it has played

    UnitPlace PlaceOf(const Unit& unit) const;

    Part<Scenery> _sides{this, "sides"}; // whose is which, while robots are chosen
    std::vector<std::pair<const Unit*, Handle<UnitView>>> _views;
    Handle<Battleground> _battleground;
    Handle<BossFightNpcPreview> _bossPreview;
    LatestTween _light;
    std::optional<Team> _cheering;
    std::vector<Handle<UnitView>> _winners; // of a fight that is over: they stay until others come
};

} // namespace vettle

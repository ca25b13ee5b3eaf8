// The interface between a battle and its view. The battle makes all decisions. The view shows them and reports when it
// is done.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class AbilityContainer;
class Unit;
struct DamageResult;
struct PassiveAbilityConfig;
struct SkillEffect;
struct UnitLevelData;

using UnitPtr = std::shared_ptr<Unit>;
using Units = std::vector<UnitPtr>;
using AbilityPtr = std::shared_ptr<AbilityContainer>;

struct SkillPresentation {
    UnitPtr robot;
    Units victims;      // sorted by position; may include the robot itself
    UnitPtr mainTarget; // the chosen target
    AbilityPtr ability;
    // Applies the effect of the skill. The view calls it at the animation's key "Attack" or "Buff". Only the first call
    // counts. If the view never calls it, the battle does.
    std::function<void()> hit;
};

enum class PassiveMoment { Begins, Hits, Ends };

struct PassivePresentation {
    UnitPtr robot;
    const PassiveAbilityConfig* ability = nullptr;
    PassiveMoment moment{};
    float amount = 0;                                   // the bonus of Berserk, as a share
    std::vector<std::pair<UnitPtr, float>> damage = {}; // caused by Cataclysm
};

enum class HpChange { None, Damage, Heal };

// All functions have a default, so this class alone runs a fight without a view. A view overrides what it shows. It
// must not make decisions, use the battle's random generator, or keep hit points.
class BattlePresentation {
public:
    BattlePresentation() { _completed.Complete(); }
    virtual ~BattlePresentation() = default;
    BattlePresentation(const BattlePresentation&) = delete;

    // The fight continues when these tasks are done. If one fails, the error is logged and the fight continues.

    // Shows which ability the robot will use. After an enemy's choice, the view waits a moment so that the player
    // notices it.
    virtual Task<> AnnounceSkillAsync(UnitPtr /*robot*/, AbilityPtr /*ability*/) { return Now(); }
    virtual Task<> ShowSkillAsync(SkillPresentation show) {
        show.hit();
        return Now();
    }
    // Shows a lasting effect: when the robot receives it, and with `isTick` each time the effect acts on a turn.
    virtual Task<> ShowEffectAsync(UnitPtr /*robot*/, std::shared_ptr<const SkillEffect> /*effect*/, bool /*isTick*/) {
        return Now();
    }
    virtual Task<> ShowPassiveAsync(PassivePresentation /*show*/) { return Now(); }
    // the robot leaves the battle afterwards
    virtual Task<> ShowDeathAsync(UnitPtr /*robot*/) { return Now(); }
    // Shows how the robot falls, and how it rises again by its passive ability.
    virtual Task<> ShowFallAndRiseAsync(PassivePresentation /*show*/) { return Now(); }
    // The first wave arrives before the fight, later ones during it.
    virtual Task<> ShowWaveAsync(Units /*enemies*/) { return Now(); }
    virtual Task<> WaitFramesAsync(int /*count*/) { return Now(); } // a short pause between two steps, in frames

    // Notifications. All values of the unit are already up to date.

    virtual void OnUnitSpawned(const UnitPtr& /*unit*/) {}
    virtual void OnUnitMoved(const UnitPtr& /*unit*/) {} // its position, size or place in the team has changed
    virtual void OnUnitGone(const UnitPtr& /*unit*/) {}
    virtual void OnStateChanged(const UnitPtr& /*unit*/) {}   // its state, its marks or its bar
    virtual void OnEffectsChanged(const UnitPtr& /*unit*/) {} // which ones the unit has, or how long they last
    // `change` is the requested amount; the unit may have lost or gained less. `HpChange::None` sets the initial value.
    virtual void OnHpChanged(const UnitPtr& /*unit*/, HpChange /*kind*/, float /*change*/) {}
    virtual void OnHit(const UnitPtr& /*victim*/, const DamageResult& /*damage*/) {}
    virtual void OnHealed(const UnitPtr& /*unit*/, float /*amount*/) {}
    // null: the choice was cancelled
    virtual void OnAbilityPrepared(const UnitPtr& /*robot*/, const AbilityPtr& /*ability*/) {}
    virtual void OnTurnSkipped(const UnitPtr& /*robot*/) {}
    virtual void OnBossPreview(const UnitLevelData* /*boss*/) {} // shows the boss before the fight; null removes it
    virtual void OnBattleOver() {}                               // stop all animations

    Task<> Now() const { return _completed.Result(); }

private:
    Completion<> _completed;
};

} // namespace vettle

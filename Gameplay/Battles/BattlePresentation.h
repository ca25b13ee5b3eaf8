// What a fight shows. A battle decides everything; whoever shows it listens, and answers when he has shown it.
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

struct SkillShow {
    UnitPtr robot;
    Units victims;      // by their position; a skill may reach its own robot
    UnitPtr mainTarget; // the one that was chosen
    AbilityPtr ability;
    // The blow itself. Call it where the animation says so, with the key "Attack" or "Buff"; only the first call
    // counts, and the fight makes up for one that never comes.
    std::function<void()> hit;
};

enum class PassiveMoment { Begins, Hits, Ends };

struct PassiveShow {
    UnitPtr robot;
    const PassiveAbilityConfig* ability = nullptr;
    PassiveMoment moment{};
    float amount = 0;                                   // the bonus of Berserk as a share
    std::vector<std::pair<UnitPtr, float>> damage = {}; // by Cataclysm
};

enum class HpChange { None, Damage, Heal };

// Every operation has an answer, so this class alone is the fight without a view: it hits and is done at once. A view
// overrides what it shows. It never decides, never draws from the battle's generator and keeps no hit points.
class BattlePresentation {
public:
    BattlePresentation() { _now.Complete(); }
    virtual ~BattlePresentation() = default;
    BattlePresentation(const BattlePresentation&) = delete;

    // The fight goes on when these are done. One that fails is logged and counts as done.

    // The robot is about to use it; an enemy gives the player half a second to see that.
    virtual Task<> AnnounceSkillAsync(UnitPtr /*robot*/, AbilityPtr /*ability*/) { return Now(); }
    virtual Task<> ShowSkillAsync(SkillShow show) {
        show.hit();
        return Now();
    }
    // Something that lasts on a robot has just worked: for the first time, or once more.
    virtual Task<> ShowEffectAsync(UnitPtr /*robot*/, std::shared_ptr<const SkillEffect> /*effect*/, bool /*isTick*/) {
        return Now();
    }
    virtual Task<> ShowPassiveAsync(PassiveShow /*show*/) { return Now(); }
    virtual Task<> ShowDeathAsync(UnitPtr /*robot*/) { return Now(); }          // it leaves the battle afterwards
    virtual Task<> ShowFallAndRiseAsync(PassiveShow /*show*/) { return Now(); } // with its sign between them
    // The first wave stands there before the fight; later ones come in the middle of it.
    virtual Task<> ShowWaveAsync(Units /*enemies*/) { return Now(); }
    virtual Task<> FramesAsync(int /*count*/) { return Now(); } // a short rest between two steps

    // News. A unit has all its values when they arrive.

    virtual void OnUnitSpawned(const UnitPtr& /*unit*/) {}
    virtual void OnUnitMoved(const UnitPtr& /*unit*/) {} // it has another position, size or place on the side
    virtual void OnUnitGone(const UnitPtr& /*unit*/) {}
    virtual void OnStateChanged(const UnitPtr& /*unit*/) {}   // its state, marks or what is shown above it
    virtual void OnEffectsChanged(const UnitPtr& /*unit*/) {} // which ones it has, or how long they last
    // By that much, as it was asked for: it may have had less left. None: it begins with what it has.
    virtual void OnHpChanged(const UnitPtr& /*unit*/, HpChange /*kind*/, float /*change*/) {}
    virtual void OnHit(const UnitPtr& /*victim*/, const DamageResult& /*damage*/) {}
    virtual void OnHealed(const UnitPtr& /*unit*/, float /*amount*/) {}
    virtual void OnAbilityPrepared(const UnitPtr& /*robot*/, const AbilityPtr& /*ability*/) {} // null: put down again
    virtual void OnTurnSkipped(const UnitPtr& /*robot*/) {}
    virtual void OnBossPreview(const UnitLevelData* /*boss*/) {} // that waits for a fight; null: it is gone
    virtual void OnBattleOver() {}                               // whatever is still being shown ends here

    Task<> Now() const { return _now.Result(); }

private:
    Completion<> _now;
};

} // namespace vettle

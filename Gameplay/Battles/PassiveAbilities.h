// What robots do by themselves, thanks to their artifacts: at points of their own turn, and when they would fall.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"

namespace vettle {

struct PassiveAbilityGrant;

// An ability that a robot has just used.
struct AbilityUsedContext {
    AbilityPtr ability;
    Units victims;
    std::map<const Unit*, float> hitDamage; // nothing for heals and buffs

    float GetHitDamage(const Unit& victim) const;
};

// Decides at once. What it returns is then shown, and the battle waits for that.
class PassiveAbility {
public:
    explicit PassiveAbility(const PassiveAbilityConfig& config) : config(config) {}
    virtual ~PassiveAbility() = default;

    const PassiveAbilityConfig& config;

    virtual std::optional<PassiveShow> OnTurnStart(Unit&) { return {}; }
    virtual std::optional<PassiveShow> OnAbilityUsed(Unit&, const AbilityUsedContext&) { return {}; }
    virtual std::optional<PassiveShow> OnTurnEnded(Unit&) { return {}; }
    virtual std::optional<float> TryPreventDeath(Unit&) { return {}; } // the hit points with which it rises
    virtual void Release(Unit&) {}
};

class RobotPassiveAbilities {
public:
    explicit RobotPassiveAbilities(Unit& unit) : _unit(unit) {}

    void Add(const PassiveAbilityGrant& grant); // one that can't be is logged, and the robot fights without it

    const std::vector<std::unique_ptr<PassiveAbility>>& All() const { return _abilities; }
    struct Rescue {
        const PassiveAbilityConfig* ability;
        float hp;
    };
    std::optional<Rescue> TryPreventDeath(); // by the first that can
    void Release();

private:
    Unit& _unit;
    std::vector<std::unique_ptr<PassiveAbility>> _abilities;
};

} // namespace vettle

// Abilities that robots get from artifacts. They work without a choice: at certain points of the robot's turn, and when
// the robot would be destroyed.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"

namespace vettle {

struct PassiveAbilityGrant;

// An ability that a robot has just used.
struct AbilityUsedContext {
    AbilityPtr ability;
    Units victims;
    std::map<const Unit*, float> hitDamage; // empty for heals and buffs

    float GetHitDamage(const Unit& victim) const;
};

// These functions take effect at once. They return a description for the view, and the battle waits until it is shown.
class PassiveAbility {
public:
    explicit PassiveAbility(const PassiveAbilityConfig& config) : config(config) {}
    virtual ~PassiveAbility() = default;

    const PassiveAbilityConfig& config;

    virtual std::optional<PassivePresentation> OnTurnStart(Unit&) { return {}; }
    virtual std::optional<PassivePresentation> OnAbilityUsed(Unit&, const AbilityUsedContext&) { return {}; }
    virtual std::optional<PassivePresentation> OnTurnEnded(Unit&) { return {}; }
    // returns the hit points with which the robot stands up again
    virtual std::optional<float> TryPreventDeath(Unit&) { return {}; }
    virtual void Release(Unit&) {}
};

class RobotPassiveAbilities {
public:
    explicit RobotPassiveAbilities(Unit& unit) : _unit(unit) {}

    void Add(const PassiveAbilityGrant& grant); // an invalid ability is logged and left out

    const std::vector<std::unique_ptr<PassiveAbility>>& All() const { return _abilities; }
    struct Rescue {
        const PassiveAbilityConfig* ability;
        float hp;
    };
    std::optional<Rescue> TryPreventDeath(); // by the first ability that can
    void Release();

private:
    Unit& _unit;
    std::vector<std::unique_ptr<PassiveAbility>> _abilities;
};

} // namespace vettle

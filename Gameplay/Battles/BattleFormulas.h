// Single steps of a battle's hits and heals, in 32-bit floats and in the order in which they are written.
#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class RobotContainer;
struct PowerConstants;

struct FinalDamageDetails {
    float totalDamage = 0;
    float elementDamage = 0; // the part that the elements gave, or took
    float critDamage = 0;
};

// An element with the number of modules that share it.
struct ElementOfRobot {
    ElementType element{};
    int sameElementModules = 0;
};

namespace BattleFormulas {

bool IsElementStronger(ElementType element, ElementType other);
int CountModulesWithElement(const RobotContainer& robot, ElementType element);
// The attacker's bonus grows with his modules, the fine with the target's.
float CalculateElementBonusMultiplier(ElementOfRobot attacker, ElementOfRobot target, const PowerConstants& constants);

float CalculateDodgeChance(float dodge, const PowerConstants& constants);
FinalDamageDetails CalculateSingleTargetDamage(float base, float defence, float dodge, float crit, float element);
inline float CalculateDoTDamage(float base, float resist, float element) { return base * resist * element; }

} // namespace BattleFormulas
} // namespace vettle

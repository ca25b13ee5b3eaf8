// The steps that calculate damage and healing. The results depend on 32-bit floats and on the order of the operations.
#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class RobotContainer;
struct PowerConstants;

struct FinalDamageDetails {
    float totalDamage = 0;
    float elementDamage = 0; // the part that the elements added or removed
    float critDamage = 0;
};

// An element and the number of modules that have it.
struct ElementOfRobot {
    ElementType element{};
    int sameElementModules = 0;
};

namespace BattleFormulas {

bool IsElementStronger(ElementType element, ElementType other);
int CountModulesWithElement(const RobotContainer& robot, ElementType element);
// The bonus grows with the attacker's modules, the penalty with the target's modules.
float CalculateElementBonusMultiplier(ElementOfRobot attacker, ElementOfRobot target, const PowerConstants& constants);

float CalculateDodgeChance(float dodge, const PowerConstants& constants);
FinalDamageDetails CalculateSingleTargetDamage(float base, float defence, float dodge, float crit, float element);
inline float CalculateDoTDamage(float base, float resist, float element) { return base * resist * element; }

} // namespace BattleFormulas
} // namespace vettle

#include "Gameplay/Battles/BattleFormulas.h"

#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Abilities/ElementRules.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Power/PowerFormulas.h"

namespace vettle::BattleFormulas {

bool IsElementStronger(ElementType element, ElementType other) {
    return CompareToElement(element, other) == ElementComparisonResult::TargetIsWeaker;
}

int CountModulesWithElement(const RobotContainer& robot, ElementType element) {
    if (robot.IsEnemy()) return 0;
    return static_cast<int>(std::ranges::count_if(
        robot.GetAllModules(), [element](const auto& module) { return module->SharedData().element == element; }));
}

float CalculateElementBonusMultiplier(ElementOfRobot attacker, ElementOfRobot target, const PowerConstants& constants) {
    if (attacker.element == target.element) return 1;
    const bool hasBonus = attacker.element != ElementType::None &&
                          (target.element == ElementType::None || IsElementStronger(attacker.element, target.element));
    return (hasBonus ? PowerFormulas::GetBonus4Or6(attacker.sameElementModules, constants)
                     : PowerFormulas::GetFine4Or6(target.sameElementModules, constants))
        .ToFloat();
}

float CalculateDodgeChance(float dodge, const PowerConstants& constants) {
    return constants.md.ToFloat() * (1 - std::exp(-(constants.k.ToFloat() * dodge)));
}

FinalDamageDetails CalculateSingleTargetDamage(float base, float defence, float dodge, float crit, float element) {
    const float plain = base * defence * dodge;
    return {plain * crit * element, plain * (element - 1), plain * (crit - 1)};
}

} // namespace vettle::BattleFormulas

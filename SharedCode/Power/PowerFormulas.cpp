#include "SharedCode/Power/PowerFormulas.h"

#include "SharedCode/Abilities/ElementRules.h"

namespace vettle::PowerFormulas {

// Returns the element with the most modules; of two equal ones, the later.
static std::pair<ElementType, int> Dominant(const ElementCounts& counts) {
    std::pair<ElementType, int> dominant{ElementType::None, 0};
    for (const auto& next : counts)
        if (dominant.second <= next.second) dominant = next;
    return dominant;
}

Fix64 RecalculatedElementBonusMultiplier(const ElementCounts& attacker, const ElementCounts& target, Constants c) {
    if (attacker.empty() && target.empty()) return c.battleDefaultElementBonus;
    const auto [attackerElement, attackerCount] = Dominant(attacker);
    const auto [targetElement, targetCount] = Dominant(target);
    if (attacker.empty()) return GetFine4Or6(targetCount, c);
    if (target.empty()) return GetBonus4Or6(attackerCount, c);
    switch (CompareToElement(attackerElement, targetElement)) {
    case ElementComparisonResult::TargetIsStronger: return GetFine4Or6(targetCount, c);
    case ElementComparisonResult::TargetIsWeaker: return GetBonus4Or6(attackerCount, c);
    default: return c.battleDefaultElementBonus;
    }
}

} // namespace vettle::PowerFormulas

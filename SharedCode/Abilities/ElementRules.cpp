#include "SharedCode/Abilities/ElementRules.h"

namespace vettle {

static ElementType GetBeatenElement(ElementType attacker) {
    switch (attacker) {
    case ElementType::Fire: return ElementType::Earth;
    case ElementType::Earth: return ElementType::Water;
    case ElementType::Water: return ElementType::Fire;
    default: return ElementType::None;
    }
}

ElementComparisonResult CompareToElement(ElementType attacker, ElementType target) {
    if (target == ElementType::None) return ElementComparisonResult::TargetIsNoElement;
    if (target == attacker) return ElementComparisonResult::Same;
    return target == GetBeatenElement(attacker) ? ElementComparisonResult::TargetIsWeaker
                                                : ElementComparisonResult::TargetIsStronger;
}

} // namespace vettle

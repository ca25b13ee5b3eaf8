#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// Compares the target's element with the attacker's. Fire beats earth, earth beats water, water beats fire.
ElementComparisonResult CompareToElement(ElementType attacker, ElementType target);

} // namespace vettle

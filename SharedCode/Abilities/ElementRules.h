#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// How the target's element stands against the attacker's. Fire beats earth, earth beats water, water beats fire.
ElementComparisonResult CompareToElement(ElementType attacker, ElementType target);

} // namespace vettle

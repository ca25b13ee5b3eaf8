#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// The widgets that have a layout. A program contains only the widgets that its code uses, but the check of the layouts
// needs all of them.
std::vector<NodeKind> WidgetsInReserve();

} // namespace vettle

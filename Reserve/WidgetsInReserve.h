#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// Those that have a layout. A program contains only the widgets that it names, and the check of the layouts needs all.
std::vector<NodeKind> WidgetsInReserve();

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// Ready for a screen that wants them; none does yet. Tests/UI/Controls/GalleryTest.cpp shows what they do.
std::vector<NodeKind> WidgetsInReserve();

} // namespace vettle

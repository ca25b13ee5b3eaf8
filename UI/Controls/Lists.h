// Functions that move the content of lists. Each movement ends the previous one.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

class ScrollView;

// Scrolls a cell to the middle of its list. The first `startCells` cells scroll to the start of the list, and the last
// two to its end.
Tween ScrollToTarget(ScrollView& list, const Node& target, Duration length, int startCells = 2);
void ScrollToTop(ScrollView& list); // without animation
// Makes a row as narrow as its content, so that the content is centred. If the content is up to 10% wider than the row,
// it shrinks to fit; if it is wider still, it scrolls.
void ShrinkToContent(ScrollView& row);
// Center an item without animation, along one axis. The list does not scroll beyond its ends.
void CenterOnItemHorizontal(ScrollView& list, const Node& target);
void CenterOnItemVertical(ScrollView& list, const Node& target);

} // namespace vettle

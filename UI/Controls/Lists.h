// How long lists move.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

class ScrollView;

// Brings a cell into the middle of its list. The first ones lead to the list's beginning, `beginningShift` more of them
// when asked, and the last two to its end.
Tween ScrollToTarget(ScrollView& list, const Node& target, Duration length, int beginningShift = 0);
// A row becomes as narrow as its content, which so stands in the middle. Content that needs a little more room becomes
// smaller, and only what needs clearly more scrolls.
void ShrinkToContent(ScrollView& row);
// At once, as far as the list reaches, and along this axis alone.
void CenterOnItemHorizontal(ScrollView& list, const Node& target);
void CenterOnItemVertical(ScrollView& list, const Node& target);

} // namespace vettle

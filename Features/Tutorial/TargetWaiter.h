// Finds the node that a lesson points to, and waits until it exists, stands still and is visible.
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

// Finds an active node by its name or path. If there are several, returns the one closest to the root. May be null.
Node* FindTarget(std::string_view name);

Task<Handle<Node>> WaitForTargetAsync(ByWaiter, std::string name);
// Returns null if the target has not appeared after `maxSeconds`, or earlier if one of the lesson's `next` targets is
// already tappable. Time does not count while something covers the game.
Task<Handle<Node>> WaitForTargetOrGiveUpAsync(ByWaiter, std::string name, float maxSeconds,
                                              std::vector<std::string> next = {});
// Waits until the target is visible and stands still, at most two seconds. Returns null if it has disappeared.
Task<Handle<Node>> WaitUntilSettledAsync(ByWaiter, Handle<Node> target);

bool IsTargetVisible(const Node* target);
float GetEffectiveAlpha(const Node& node);
Vector2 GetScreenPosition(const Node& node);
bool IsWindowOpened(const Node& node); // true if it is in no window
bool IsCovered(const Node& node);      // by a pop-up or by a window above its own
bool IsInTextPanel(const Node& node);

} // namespace vettle

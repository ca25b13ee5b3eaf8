// Waits for what a lesson points at. Lessons know it by the name of its node.
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

// By its name or a path, among the active ones. Of several, the one that stands highest in the tree.
Node* FindTarget(std::string_view name);

Task<Handle<Node>> WaitForTargetAsync(ByWaiter, std::string name);
// None when it has not come by then, and nothing has covered the game meanwhile; or when one of those that come after
// it can be tapped already.
Task<Handle<Node>> WaitForTargetOrGiveUpAsync(ByWaiter, std::string name, float maxSeconds,
                                              std::vector<std::string> next = {});
// Until it stands still and can be seen, or has moved for too long. None when it has gone meanwhile.
Task<Handle<Node>> WaitUntilSettledAsync(ByWaiter, Handle<Node> target);

bool IsTargetVisible(const Node* target);
float GetEffectiveAlpha(const Node& node);
Vector2 GetScreenPosition(const Node& node);
bool IsWindowOpened(const Node& node); // the one in which it stands, if any
bool IsCovered(const Node& node); // by a pop-up, or by a window over its own: the player has to put that away first
bool IsInTextPanel(const Node& node);

} // namespace vettle

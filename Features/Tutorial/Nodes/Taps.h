// Reads the player's taps while a lesson waits for one.
#pragma once

#include "Features/Tutorial/TutorialNode.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

// Returns the nodes under a tap that started in this frame, topmost first. Returns nullopt if there was no tap, or if
// an overlay received it; the latter is counted in `Awaited::consecutiveBlockedTaps`.
std::optional<std::vector<Node*>> ReadTap(TutorialNode& node);
Task<> WaitForRelease(ByWaiter); // until no finger touches the screen

// Enables input only during `click`. If the click ends the lesson, input stays enabled.
void ClickWithInputEnabled(const std::function<void()>& click);

bool MatchesName(const Node& node, std::string_view name); // `name` may be a path
// The topmost collider under the tap. Returns null if a window's dark panel covers the world.
Node* FindTappedCollider(const std::vector<Node*>& hits);

} // namespace vettle

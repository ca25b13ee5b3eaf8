// What the player taps while a lesson waits for it.
#pragma once

#include "Features/Tutorial/TutorialNode.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

// What lies under a finger that has come down in this frame, topmost first. None without one, and none when another
// screen has taken the tap, which is counted.
std::optional<std::vector<Node*>> TakeTap(TutorialNode& node);
Task<> WaitForRelease(ByWaiter); // of a finger that was there before

// Nobody else is to be touched, so the input is on for this call alone, unless it has ended the lesson.
void Press(const std::function<void()>& click);

bool IsNamed(const Node& node, std::string_view name); // or a path, as the lessons tell it
// The topmost collider of the world there, unless a window has darkened it.
Node* ColliderOfTap(const std::vector<Node*>& hits);

} // namespace vettle

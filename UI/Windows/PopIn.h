#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

// Scales the parts up to their full size, one after the other within 0.25 s. Ends when the last part begins.
// `KillTweensOf(owner)` stops the running animations.
Task<> PopInAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner);
// Scales the parts down again, the last one first, one in each frame.
Task<> PopOutAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner);

} // namespace vettle

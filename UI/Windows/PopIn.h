#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

// One part after the other grows to its full size, within 0.25 s from the first to the last. Done when the last begins.
// `KillTweensOf(owner)` stops what has begun.
Task<> PopInAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner);
// The other way round and faster, the last one first.
Task<> PopOutAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner);

} // namespace vettle

#pragma once

#include "Platform/Values/Owned.h"

namespace vettle {

// What client and server send each other beside actions. A request always concerns the sender's own player.
struct BackendMessage : Polymorphic {};

} // namespace vettle

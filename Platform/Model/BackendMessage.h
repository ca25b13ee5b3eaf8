#pragma once

#include "Platform/Values/Owned.h"

namespace vettle {

// A message between client and server that is not an action. A request always concerns the player who sends it.
struct BackendMessage : Polymorphic {};

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct GameServices;

// Registers the season's cards in the hub and the workshop, the messages about its start and end, and the message about
// a bought premium.
void RegisterSeasonPass(GameServices& game);

std::optional<Task<>> TryShowSeasonWelcome(); // none if it is not due

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct GameServices;

// Its card in the hub of events and beside the workshop, what the workshop tells of its start and end, and its premium.
void EnterSeasonPass(GameServices& game);

std::optional<Task<>> TryWelcomeToSeason(); // none: he has been

} // namespace vettle

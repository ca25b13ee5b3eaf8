#pragma once

namespace vettle {

struct GameServices;

// Its card in the hub of events and beside the workshop, what the workshop tells of its start and end, and its premium.
void EnterSeasonPass(GameServices& game);

} // namespace vettle

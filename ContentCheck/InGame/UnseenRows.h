#pragma once

namespace vettle {

class Catalogue;
class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
struct PlayerModel;

// What the tables have and no screen shows: an offer that fits on no card, a level without a place on its map, levels
// of the trophy road that players have and the road has no more, more rewards side by side than anybody can read, more
// packs than a shelf holds. Needs the running game.
void CheckRowsAreSeen(const SharedGameConfig& config, const ServerGameConfig& events, const PlayerModel& player,
                      Catalogue& catalogue, Mistakes& mistakes);

} // namespace vettle

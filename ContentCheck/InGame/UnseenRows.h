#pragma once

namespace vettle {

class Catalogue;
class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
struct PlayerModel;

// Finds rows that no screen shows in full: an offer that fits on no card, a level without a place on the map, levels
// that players have beyond the end of the trophy road, too many rewards side by side, too many packs on a shelf. Needs
// the running game.
void FindUnseenRows(const SharedGameConfig& config, const ServerGameConfig& events, const PlayerModel& player,
                    Catalogue& catalogue, Mistakes& mistakes);

} // namespace vettle

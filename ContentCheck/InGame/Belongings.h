#pragma once

namespace vettle {

class OperationsPlan;
class ServerGameConfig;
struct PlayerModel;

// An amount of something that a player has thanks to a row of a table: the row itself, its levels, rewards to claim.
struct Belonging {
    std::string table = {}, row = {};
    std::string what = {};
    std::int64_t amount = 1;
    std::string event = {}; // id of the event to which it belongs: the name of the event's template may change

    bool IsOneThing() const { return what.starts_with("the "); }
    bool IsEarned() const { return what.starts_with("earned "); } // rewards that the player has not claimed yet
    // everything of this kind that the player has or can claim
    bool IsTotal() const { return table.empty(); }
    auto Key() const { return std::tuple(table, event.empty() ? row : event, what); }
};

// The table of a planned event. All other tables are in Content/Config.
inline constexpr char kCalendar[] = "Events"; // in Content/Operations

// Kinds of belongings. The tables must keep these three.
inline constexpr char kRowItself[] = "the row", kLevels[] = "level", kSecondary[] = "secondary level";

inline constexpr char kHours[] = "hours to its end"; // of an event

// Counts with the tables of the player's configuration: fewer lines mean fewer levels, and a higher threshold means
// fewer rewards to claim.
std::vector<Belonging> BelongingsOf(const PlayerModel& player);
// Also adds the length of each planned event, because the player's own event may end soon.
std::vector<Belonging> BelongingsOf(const PlayerModel& player, const OperationsPlan& plan);

void NameEvents(std::vector<Belonging>& belongings, const PlayerModel& player, const ServerGameConfig& events);

} // namespace vettle

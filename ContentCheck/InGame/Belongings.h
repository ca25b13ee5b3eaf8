#pragma once

namespace vettle {

class OperationsPlan;
class ServerGameConfig;
struct PlayerModel;

// Something that a player has of a row: the row itself, so many levels, so many rewards that he can claim.
struct Belonging {
    std::string table, row;
    std::string what;
    std::string event = {}; // its id, where it is of one: operators may give the template another name
    std::int64_t amount = 1;

    bool IsOneThing() const { return what.starts_with("the "); }
    bool IsEarned() const { return what.starts_with("earned "); } // and still to be fetched
    bool IsTotal() const { return table.empty(); }                // of all that he has of it, and can fetch
    auto Key() const { return std::tuple(table, event.empty() ? row : event, what); }
};

// All other tables are of Content/Config.
inline constexpr char kCalendar[] = "Events"; // of Content/Operations

// These have to stay in the tables.
inline constexpr char kRowItself[] = "the row", kLevels[] = "level", kSecondary[] = "secondary level";

inline constexpr char kHours[] = "hours to its end"; // of an event

// As today's tables have it: with fewer lines he has fewer levels, and with a higher threshold nothing to claim.
std::vector<Belonging> BelongingsOf(PlayerModel& player);
// And how long the events last for who is in them from the start: his own may be over soon.
std::vector<Belonging> BelongingsOf(PlayerModel& player, const OperationsPlan& plan);

void NameEvents(std::vector<Belonging>& belongings, PlayerModel& player, const ServerGameConfig& events);

} // namespace vettle

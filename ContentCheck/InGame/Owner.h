// The owner is a player who has one of everything that saved games contain. Tests/Data/Players/Owner keeps this player
// at several moments, so that each event runs in one of them, each with a list of the player's belongings.
#pragma once

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

class Mistakes;
class OperationsPlan;
struct LoadedConfig;

inline constexpr char kOwnerFolder[] = "Tests/Data/Players/Owner", kBelongingsFile[] = "Belongings.csv";

struct OwnerSnapshot {
    std::string name;
    UtcTime time;
    MemoryFiles files;
};
std::vector<OwnerSnapshot> ReadOwnerSnapshots(); // empty if the game was delivered without them

// The owner starts the game during the events of the moment, and long after them.
struct LaterStart {
    const char* name;
    std::chrono::hours later;
};
inline constexpr std::array kLaterStarts{LaterStart{"During", std::chrono::hours(1)},
                                         LaterStart{"After", std::chrono::days(60)}};

std::shared_ptr<const OperationsPlan> PlanOf(const LoadedConfig& config); // throws if the plan has errors

// Finds everything that the tables take from players. Errors: players can't start, or a row or level that they have is
// gone. Returns false if they can't start.
bool FindLosses(const LoadedConfig& config, Mistakes& mistakes);

// Creates the owner again with today's tables. Throws if the tables lack something that the owner has, because players
// have it, too.
void RecreateOwner();

} // namespace vettle

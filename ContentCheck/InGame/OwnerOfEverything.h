// Somebody who has one of everything that players keep. Tests/Data/Players/Owner holds him at a few moments of his
// life, so that each event runs in one of them, each with a list of what he has.
#pragma once

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

class Mistakes;
class OperationsPlan;
struct LoadedConfig;

inline constexpr char kOwnerFolder[] = "Tests/Data/Players/Owner", kBelongingsFile[] = "Belongings.csv";

struct KeptMoment {
    std::string name;
    UtcTime time;
    MemoryFiles files;
};
std::vector<KeptMoment> KeptMoments(); // none where the game was delivered without them

// He is asked during his events, and when they have been over for long.
struct LaterStart {
    const char* name;
    std::chrono::hours later;
};
inline constexpr std::array kStarts{LaterStart{"During", std::chrono::hours(1)},
                                    LaterStart{"After", std::chrono::days(60)}};

std::shared_ptr<const OperationsPlan> PlanOf(const LoadedConfig& config); // throws if it has errors

// What a change of the tables takes from players: errors where they can't start, or where a row or a level is gone that
// they have. False: they can't start.
bool FindLosses(const LoadedConfig& config, Mistakes& mistakes);

// Makes him anew with today's tables. Throws if they lack something that he has: players have it, too.
void KeepOwnerOfEverything();

} // namespace vettle

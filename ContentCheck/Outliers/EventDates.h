#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class Mistakes;
class OperationsPlan;
class ServerGameConfig;
class SharedGameConfig;

// What nobody meets: it was over before `now` and doesn't come again, it is years away, or something else has its
// place. Of events of one kind, and of leagues, one has to come within a month. Events, and what the tables themselves
// plan: groups of offers and leagues.
std::vector<std::string> FindOddDates(const OperationsPlan& plan, const ServerGameConfig& server, EpochTime now);
void FindOddDates(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes);

} // namespace vettle

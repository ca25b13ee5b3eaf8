#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class Mistakes;
class OperationsPlan;
class ServerGameConfig;
class SharedGameConfig;

// Finds events that players will not meet soon: they have ended and don't come again, or begin years later. The next
// event of each kind, and each league, has to begin within a month. The second function checks groups of offers and
// leagues, and also finds groups that another one hides.
std::vector<std::string> FindOddDates(const OperationsPlan& plan, const ServerGameConfig& server, EpochTime now);
void FindOddDates(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes);

} // namespace vettle

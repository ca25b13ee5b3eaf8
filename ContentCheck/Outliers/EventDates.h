#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class Mistakes;
class OperationsPlan;
class SharedGameConfig;

// What nobody meets: it was over before `now` and doesn't come again, it is years away, or something else has its
// place. Events, and what the tables themselves plan: groups of offers and leagues.
std::vector<std::string> FindOddDates(const OperationsPlan& plan, EpochTime now);
void FindOddDates(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes);

} // namespace vettle

#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class OperationsPlan;

// Events that nobody meets: one that was over before `now` and doesn't come again, and one that is years away.
std::vector<std::string> FindOddDates(const OperationsPlan& plan, EpochTime now);

} // namespace vettle

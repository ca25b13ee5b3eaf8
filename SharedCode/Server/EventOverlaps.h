#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

class OperationsPlan;
class ServerGameConfig;

// Two planned events of one kind that players have at the same time.
struct EventOverlap {
    LiveOpsEventTemplateId one, other;
    EpochTime first;
    bool isHarmful = false; // the events conflict, for example over the same keys or points

    std::string ToString() const;
};
std::vector<EventOverlap> FindOverlaps(const OperationsPlan& plan, const ServerGameConfig& server,
                                       EpochTime since = {}); // ignores overlaps that ended before `since`

} // namespace vettle

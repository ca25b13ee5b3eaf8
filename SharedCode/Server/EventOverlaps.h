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
    bool isHarmful = false; // they get into each other's way: the same keys, the same season's points

    std::string ToString() const;
};
std::vector<EventOverlap> FindOverlaps(const OperationsPlan& plan, const ServerGameConfig& server,
                                       EpochTime since = {}); // what was over by then is forgotten

} // namespace vettle

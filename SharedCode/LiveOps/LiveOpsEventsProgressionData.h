#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(NewbieEventState, None = 0, Started, Finished);

struct LiveOpsEventsProgressionData {
    bool seasonPassFeatureUnlocked = false;
    bool seasonPassFeatureUnlockRewardGranted = false;
    NewbieEventState newbieEventState{};
    bool bossFightFeatureUnlocked = false;

    void SetNewbieEventState(NewbieEventState state) { newbieEventState = std::max(newbieEventState, state); }

    static void Describe(Record<LiveOpsEventsProgressionData>& record);
};

} // namespace vettle

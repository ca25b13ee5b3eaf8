#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void LiveOpsEventsProgressionData::Describe(Record<LiveOpsEventsProgressionData>& record) {
    record.Member(1, "SeasonPassFeatureUnlocked", &LiveOpsEventsProgressionData::seasonPassFeatureUnlocked);
    record.Member(2, "SeasonPassFeatureUnlockRewardGranted",
                  &LiveOpsEventsProgressionData::seasonPassFeatureUnlockRewardGranted);
    record.Member(3, "NewbieEventState", &LiveOpsEventsProgressionData::newbieEventState);
    record.Member(4, "BossFightFeatureUnlocked", &LiveOpsEventsProgressionData::bossFightFeatureUnlocked);
}

} // namespace vettle

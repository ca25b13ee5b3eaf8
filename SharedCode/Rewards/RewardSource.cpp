#include "SharedCode/Rewards/RewardSource.h"

#include "Platform/Records/Record.h"

namespace vettle {

void RewardSource::Describe(Record<RewardSource>& record) {
    record.Name("MetaRewardAnalyticsSource");
    record.Member(1, "Source", &RewardSource::source);
    record.Member(2, "Location", &RewardSource::location);
    record.Member(3, "ExtraInfo", &RewardSource::extraInfo);
    record.Member(4, "ExtraValue", &RewardSource::extraValue);
}

} // namespace vettle

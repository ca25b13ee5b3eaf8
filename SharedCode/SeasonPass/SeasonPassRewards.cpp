#include "SharedCode/SeasonPass/SeasonPassRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

void SeasonPassPremiumReward::Describe(Record<SeasonPassPremiumReward>& record) {
    record.Code(15);
    record.Member(1, "ChapterIndex", &SeasonPassPremiumReward::chapterIndex);
    record.Member(2, "ExtraPoints", &SeasonPassPremiumReward::extraPoints);
}

} // namespace vettle

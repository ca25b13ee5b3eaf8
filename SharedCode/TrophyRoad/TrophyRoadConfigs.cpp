#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void TrophyRoadLevelConfig::Describe(Record<TrophyRoadLevelConfig>& record) {
    record.Member(1, "Level", &TrophyRoadLevelConfig::level);
    record.Member(2, "Experience", &TrophyRoadLevelConfig::experience);
    record.Member(3, "Rewards", &TrophyRoadLevelConfig::rewards);
    record.Member(4, "AssetKey", &TrophyRoadLevelConfig::assetKey);
    record.Key(&TrophyRoadLevelConfig::level);
}

} // namespace vettle

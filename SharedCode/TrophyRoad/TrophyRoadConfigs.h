#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct AssetKeyId;
struct PlayerReward;

struct TrophyRoadLevelConfig {
    int level = 0;
    int experience = 0;
    List<Poly<PlayerReward>> rewards;
    Owned<AssetKeyId> assetKey;

    static void Describe(Record<TrophyRoadLevelConfig>& record);
};

} // namespace vettle

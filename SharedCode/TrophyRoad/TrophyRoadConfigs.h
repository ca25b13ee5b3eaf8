#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct AssetKeyId;
struct PlayerReward;

struct TrophyRoadLevelConfig {
    int level = 0;
    int experience = 0; // the total experience that reaches this level
    List<Poly<PlayerReward>> rewards;
    Owned<AssetKeyId> assetKey;

    TrophyRoadRewardType GetRewardType() const; // of the first reward; throws if there is none or its type is unknown

    static void Describe(Record<TrophyRoadLevelConfig>& record);
};

} // namespace vettle

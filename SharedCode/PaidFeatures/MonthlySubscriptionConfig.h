#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AssetKeyId;
struct PlayerReward;
struct PlayerSegmentInfoBase;
class PlayerModelBase;

struct MonthlySubscriptionConfig {
    MonthlySubscriptionId monthlySubscriptionId;
    List<ConfigRef<PlayerSegmentInfoBase>> targetSegments;
    int durationDays = 0;
    ModelDuration rewardInterval;
    StoreProductId priceProductId;
    List<Poly<PlayerReward>> instantReward;
    List<Poly<PlayerReward>> dailyReward;
    Owned<AssetKeyId> tabletAssetKey;
    Owned<AssetKeyId> idleIncomeBadgeAssetKey;

    // The player must be in all segments. For an offer, one is enough.
    bool MatchesPlayerSegments(const PlayerModelBase& player) const;

    static void Describe(Record<MonthlySubscriptionConfig>& record);
};

} // namespace vettle

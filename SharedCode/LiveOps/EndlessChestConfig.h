#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct PlayerReward;

struct EndlessChestRewardItem {
    Poly<PlayerReward> reward;
    int weight = 0;

    static void Describe(Record<EndlessChestRewardItem>& record);
};

struct EndlessChestConfig {
    EndlessChestConfigId configId;
    std::int64_t progressPerChest = 0;
    List<Owned<EndlessChestRewardItem>> items = Empty;

    static void Describe(Record<EndlessChestConfig>& record);
};

// The base of event contents with endless chests.
struct EndlessChestContent {
    EndlessChestConfigId endlessChestId; // null: no endless chests
};

} // namespace vettle

#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct GrowthFundConfig;
struct GrowthFundMilestonesConfig;
struct PlayerModel;

VETTLE_ENUM(GrowthFundStatus, None = 0, Purchased, Completed);
VETTLE_ENUM(GrowthFundMilestoneState, InProgress = 0, ReadyToClaim, Claimed);

struct GrowthFundState {
    ConfigPtr<GrowthFundConfig> fund;
    GrowthFundStatus status{};
    ConfigPtr<GrowthFundMilestonesConfig> purchasedMilestonesConfig;
    OrderedSet<int> claimedMilestones = Empty;
    int visitedRedLabelStep = -1;

    static void Describe(Record<GrowthFundState>& record);
};

struct GrowthFundsData {
    List<Owned<GrowthFundState>> funds = Empty;

    void RemoveDeletedConfigs(PlayerModel& player);

    static void Describe(Record<GrowthFundsData>& record);
};

struct GrowthFundPurchaseContent : BackendPurchaseContent {
    GrowthFundId fundId;
    GrowthFundMilestonesId milestonesId;

    static void Describe(Record<GrowthFundPurchaseContent>& record);
};

} // namespace vettle

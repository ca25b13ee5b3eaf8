// The growth funds that the player has bought, with their claimed milestones.
#pragma once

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

struct GrowthFundState {
    ConfigPtr<GrowthFundConfig> fund;
    GrowthFundStatus status{};
    // The fund's milestones at the time of the purchase.
    ConfigPtr<GrowthFundMilestonesConfig> purchasedMilestonesConfig;
    OrderedSet<int> claimedMilestones = Empty;
    int visitedRedLabelStep = -1; // 0 after the player has opened the fund's tab

    bool IsPurchased() const { return status == GrowthFundStatus::Purchased; }
    bool IsCompleted() const { return status == GrowthFundStatus::Completed; }
    void MarkPurchased(const GrowthFundMilestonesConfig* milestones);
    void MarkCompleted();
    bool ReplaceDeletedMilestonesConfig(); // with the fund's current ones, all of them unclaimed

    static void Describe(Record<GrowthFundState>& record);
};

struct GrowthFundsData {
    List<Owned<GrowthFundState>> funds = Empty;

    GrowthFundState* TryGetState(const GrowthFundId& fund);
    const GrowthFundState* TryGetState(const GrowthFundId& fund) const;
    GrowthFundState& GetOrCreateState(const GrowthFundConfig& fund);
    void RemoveDeletedConfigs(PlayerModel& player);

    static void Describe(Record<GrowthFundsData>& record);
};

} // namespace vettle

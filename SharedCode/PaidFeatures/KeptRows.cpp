#include "SharedCode/PaidFeatures/KeptRows.h"

#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

List<KeptRow> FindKeptRows(PlayerModelBase& base) {
    PlayerModel& player = AsPlayer(base);
    List<KeptRow> rows = Empty;
    const MonthlySubscriptionData& contract = player.MonthlySubscription();
    if (contract.activeConfig)
        rows.Add({.table = "MonthlySubscription",
                  .key = contract.activeConfig->monthlySubscriptionId.AsText(),
                  .until = contract.IsFullyClaimed() ? contract.GetExpirationTime() : std::nullopt});
    if (const auto* const bonus = player.FirstIAPBonus().activeConfig.Get(); bonus && player.FirstIAPBonus().IsActive())
        rows.Add({.table = "FirstIAPBonus", .key = bonus->firstIAPBonusId.AsText()});
    for (const Owned<GrowthFundState>& fund : player.GrowthFunds().funds)
        if (const auto* const milestones = fund ? fund->purchasedMilestonesConfig.Get() : nullptr)
            rows.Add({.table = "GrowthFundMilestones", .key = milestones->growthFundMilestonesId.AsText()});
    for (const BossFightEventModel* const boss : EventsOf<BossFightEventModel>(player)) {
        const BossFightRewardsConfig* const rewards = boss->FindRewardsConfig(player);
        if (!rewards || !boss->schedule) continue;
        KeptRow& row = rows.Add({.table = "BossFightRewardsConfigs", .key = rewards->configId.AsText()});
        if (!boss->HasCompletedRewardsToClaim(*rewards)) // while he fights, operators may still balance it
            row.from = boss->schedule->EnabledEndTime();
    }
    return rows;
}

} // namespace vettle

#include "SharedCode/PaidFeatures/KeptRows.h"

#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static constexpr EpochTime kOnlyIfMissing(std::numeric_limits<std::int64_t>::max());

// Until the season ends, the player keeps the rules and rewards with which it started. Afterwards the next season's
// rows apply. Only if the new tables no longer have the row of rewards, the player keeps the old one, because the
// division still refers to it.
static void AddRowsOfSeason(const TournamentDivisionModel& division, List<KeptRow>& rows) {
    rows.Add({.table = "TournamentLeagueConfigs",
              .key = std::to_string(division.divisionIndex.league),
              .until = division.endsAt});
    if (!division.rewardsInfo) return;
    const Text rewards = division.rewardsInfo->rewardsId.AsText();
    rows.Add({.table = "TournamentLeagueRewards", .key = rewards, .from = kOnlyIfMissing});
    // Of two entries for the same row, the last one counts.
    rows.Add({.table = "TournamentLeagueRewards", .key = rewards, .until = division.endsAt});
}

List<KeptRow> FindKeptRows(const PlayerModelBase& base, const DivisionModelBase* division) {
    const PlayerModel& player = AsPlayer(base);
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
        // Operators may still change the rewards until the event ends.
        if (!boss->isPremiumUnlocked && !boss->HasCompletedRewardsToClaim(*rewards))
            row.from = boss->schedule->EnabledEndTime();
    }
    for (const LiveOpsEventModelRoot* const event : EventsOf<LiveOpsEventModelRoot>(player)) {
        const auto* const host = dynamic_cast<const IEndlessChestHost*>(event);
        if (host && host->endlessChestEarnedCount > 0 && !host->EndlessChestId().IsNull())
            rows.Add({.table = "EndlessChests", .key = host->EndlessChestId().AsText()});
    }
    if (const auto* const season = dynamic_cast<const TournamentDivisionModel*>(division))
        AddRowsOfSeason(*season, rows);
    return rows;
}

} // namespace vettle

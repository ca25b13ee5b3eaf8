#include "Platform/Model/PlayerProperties.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/Shop/ProductContents.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "Tests/Services/TestSession.h"
#include "Tests/Support/Writable.h"

namespace vettle {
namespace {

// The configuration changes between two sessions.
struct KeptTermsTest : testing::Test {
    const PlayerModel& Player() { return session.backend.Player(); }
    void ChangeTables(std::function<void(SharedGameConfig&)> change) {
        edit = std::move(change);
        session.Reconnect();
    }
    void Sleep(std::chrono::days time) {
        session.device.setClock.Set(session.device.setClock.UtcNow() + time);
        session.Reconnect();
    }

    std::function<void(SharedGameConfig&)> edit;
    TestSession session{[this](SharedGameConfig& config) {
        if (edit) edit(config);
    }};
};

TEST_F(KeptTermsTest, AContractKeepsItsTermsWhenItsRowChanges) {
    const auto& contract = *MonthlySubscriptionData::GetApplicableConfig(Player());
    const int days = contract.durationDays, rewards = contract.dailyReward.Size();
    ASSERT_TRUE(session.Do(MonthlySubscriptionActivateCheatAction(contract.monthlySubscriptionId)));
    const auto shorten = [](SharedGameConfig& config) {
        for (const MonthlySubscriptionConfig& row : config.monthlySubscriptionConfigs) Writable(row).durationDays = 1;
    };
    const auto remove = [](SharedGameConfig& config) { config.monthlySubscriptionConfigs = {}; };
    for (const auto& change : std::vector<std::function<void(SharedGameConfig&)>>{shorten, shorten, remove, {}}) {
        ChangeTables(change);
        ASSERT_TRUE(Player().MonthlySubscription().activeConfig);
        EXPECT_EQ(Player().MonthlySubscription().activeConfig->durationDays, days);
        EXPECT_EQ(Player().MonthlySubscription().activeConfig->dailyReward.Size(), rewards);
    }

    Sleep(std::chrono::days(days - 1));
    for (int day = 0; day < days; ++day) EXPECT_TRUE(session.Do(MonthlySubscriptionClaimDailyRewardAction(day)));
    Sleep(std::chrono::days(2));
    ChangeTables(shorten);
    EXPECT_EQ(MonthlySubscriptionData::GetApplicableConfig(Player())->durationDays, 1)
        << "the next contract has the new terms";
}

TEST_F(KeptTermsTest, AnExpiredContractStillPaysItsDaysWithoutItsRow) {
    const auto& contract = *MonthlySubscriptionData::GetApplicableConfig(Player());
    const int days = contract.durationDays;
    ASSERT_TRUE(session.Do(MonthlySubscriptionActivateCheatAction(contract.monthlySubscriptionId)));
    edit = [](SharedGameConfig& config) { config.monthlySubscriptionConfigs = {}; };
    Sleep(std::chrono::days(days + 1));
    for (int day = 0; day < days; ++day) EXPECT_TRUE(session.Do(MonthlySubscriptionClaimDailyRewardAction(day)));
}

TEST_F(KeptTermsTest, AFundKeepsItsMilestonesWhenTheyAreRenamed) {
    const GrowthFundConfig& fund =
        *std::ranges::find_if_not(Player().Config().growthFunds, &GrowthFundConfig::IsDeleted);
    const GrowthFundId id = fund.growthFundId;
    const GrowthFundMilestonesId sold = fund.milestonesConfig->growthFundMilestonesId;
    ASSERT_TRUE(session.Do(GrowthFundPurchaseCheatAction(id, false)));
    ChangeTables([](SharedGameConfig& config) {
        auto rows = config.growthFundMilestones.Values();
        for (GrowthFundMilestonesConfig& row : rows)
            row.growthFundMilestonesId = row.growthFundMilestonesId.String() + "_2";
        config.growthFundMilestones = rows;
        for (const GrowthFundConfig& each : config.growthFunds)
            if (each.milestonesConfig)
                Writable(each).milestonesConfig =
                    ConfigRef<GrowthFundMilestonesConfig>(each.milestonesConfig.Key().String() + "_2");
        ConfigValidationResult problems;
        config.Link(problems);
        EXPECT_EQ(problems.ErrorCount(), 0);
    });
    const GrowthFundState* const state = Player().GrowthFunds().TryGetState(id);
    ASSERT_TRUE(state && state->purchasedMilestonesConfig);
    EXPECT_EQ(state->purchasedMilestonesConfig->growthFundMilestonesId, sold);
}

TEST_F(KeptTermsTest, ABossKeepsThePremiumRewardsThatThePlayerBought) {
    const ModelGuid id = EventsOf<BossFightEventModel>(Player()).at(0)->id;
    ASSERT_TRUE(session.Do(BossFightUnlockPremiumCheatAction(id)));
    ChangeTables([](SharedGameConfig& config) {
        for (const BossFightRewardsConfig& row : config.bossFightRewardsConfigs)
            Writable(*row.milestones.Last()).premiumRewards.Clear();
    });
    const auto* const rewards = Player().FindEvent<BossFightEventModel>(id)->FindRewardsConfig(Player());
    EXPECT_FALSE(rewards->milestones.Last()->premiumRewards.IsEmpty());
}

TEST_F(KeptTermsTest, HigherThresholdsDoNotRemoveEarnedBossRewards) {
    Sleep(std::chrono::days(1)); // until a boss begins
    for (const bool isOver : {false, true}) {
        SCOPED_TRACE(isOver);
        const std::vector<const BossFightEventModel*> bosses = EventsOf<BossFightEventModel>(Player());
        ASSERT_FALSE(bosses.empty());
        const ModelGuid id = bosses[0]->id;
        const std::int64_t next = bosses[0]->FindRewardsConfig(Player())->milestones[isOver]->damageThreshold;
        ASSERT_TRUE(session.Do(BossFightSetDamageCheatAction(id, next)));
        edit = [](SharedGameConfig& config) {
            for (const BossFightRewardsConfig& row : config.bossFightRewardsConfigs)
                for (const auto& milestone : row.milestones) {
                    auto& changed = Writable(*milestone);
                    changed.damageThreshold *= 10;
                    changed.freeRewards.Clear();
                }
        };
        Sleep(std::chrono::days(isOver ? 5 : 0));
        if (!isOver) EXPECT_TRUE(session.Do(ClaimBossFightCompletedRewardsAction(id)));
        const auto* const boss = Player().FindEvent<BossFightEventModel>(id);
        ASSERT_TRUE(boss);
        EXPECT_EQ(boss->IsInActivePhase(), !isOver);
        EXPECT_EQ(boss->highestClaimedFreeMilestoneIndex, isOver);
        if (!isOver)
            EXPECT_FALSE(boss->GetClaimedMilestoneRewards(Player()).IsEmpty()) << "the player has earned these rewards";
    }
}

// The new milestones have another name, and the old ones were removed from the tables.
TEST_F(KeptTermsTest, ABossKeepsItsThresholdsWhenTheMilestonesAreReplaced) {
    const BossFightEventModel& before = *EventsOf<BossFightEventModel>(Player()).at(0);
    const ModelGuid id = before.id;
    const auto& milestones = before.FindRewardsConfig(Player())->milestones;
    const std::int64_t first = milestones[0]->damageThreshold, second = milestones[1]->damageThreshold;
    ASSERT_TRUE(session.Do(BossFightSetDamageCheatAction(id, first)));
    ASSERT_TRUE(session.Do(ClaimBossFightCompletedRewardsAction(id)));
    session.editEvents = [](ServerGameConfig& events) {
        for (const auto& boss : events.bossFightTemplates)
            Writable(*boss.content).rewardsConfig = boss.content->rewardsConfig.String() + "_2";
    };
    ChangeTables([](SharedGameConfig& config) {
        auto rows = config.bossFightRewardsConfigs.Values();
        for (BossFightRewardsConfig& row : rows) {
            row.configId = row.configId.String() + "_2";
            for (auto& milestone : row.milestones) milestone->damageThreshold *= 10;
        }
        config.bossFightRewardsConfigs = rows;
    });
    ASSERT_TRUE(session.Do(BossFightSetDamageCheatAction(id, second)));
    ASSERT_TRUE(session.Do(ClaimBossFightCompletedRewardsAction(id)));
    EXPECT_EQ(Player().FindEvent<BossFightEventModel>(id)->highestClaimedFreeMilestoneIndex, 1);
}

// The bonus of the first purchase refers to a segment that is renamed in both tables.
TEST_F(KeptTermsTest, UnreadableTermsDoNotAffectOtherTerms) {
    const auto& contract = *MonthlySubscriptionData::GetApplicableConfig(Player());
    const int days = contract.durationDays;
    ASSERT_TRUE(session.Do(MonthlySubscriptionActivateCheatAction(contract.monthlySubscriptionId)));
    OfferPurchaseContent bought;
    bought.rewards = {CurrencyReward(CurrenciesType::Vettle, 1)};
    session.backend.Connection().Purchase(Poly<BackendPurchaseContent>(bought), "a product");
    for (int i = 0; i < 10; ++i) session.Pass();
    ASSERT_TRUE(Player().FirstIAPBonus().IsActive());
    ChangeTables([](SharedGameConfig& config) {
        auto segments = config.playerSegments.Values();
        for (auto& segment : segments)
            if (segment.segmentId == "newcomers") segment.segmentId = "beginners";
        config.playerSegments = segments;
        auto& bonus = Writable(*config.firstIAPBonusConfigs.begin());
        bonus.promoInfo->priorityPerSegment[0]->segment = ConfigRef<PlayerSegmentInfoBase>("beginners");
        Writable(*config.monthlySubscriptionConfigs.begin()).durationDays = 1;
    });
    EXPECT_EQ(Player().MonthlySubscription().activeConfig->durationDays, days);
    EXPECT_TRUE(Player().FirstIAPBonus().IsActive());
}

TEST_F(KeptTermsTest, UnclaimedSeasonChestsKeepTheirContents) {
    const std::vector<const SeasonPassEventModel*> seasons = EventsOf<SeasonPassEventModel>(Player());
    ASSERT_FALSE(seasons.empty());
    const ModelGuid id = seasons[0]->id;
    ASSERT_TRUE(session.Do(SetEventModelAcceptedOnClientAction(id)));
    ASSERT_TRUE(session.Do(AddSeasonPassPointsCheatAction(1'000'000)));
    const int owed = seasons[0]->endlessChestEarnedCount;
    ASSERT_GT(owed, 0);
    const auto payOnlyVuvo = [](SharedGameConfig& config) {
        for (const EndlessChestConfig& row : config.endlessChestConfigs)
            Writable(row).items = {EndlessChestRewardItem{CurrencyReward(CurrenciesType::Vuvo, 1), 1}};
    };
    session.editEvents = [](ServerGameConfig& events) {
        for (const auto& season : events.seasonPassTemplates) Writable(*season.content).endlessChestId = "boss";
    };
    ChangeTables(payOnlyVuvo);
    const auto* const season = Player().FindEvent<SeasonPassEventModel>(id);
    ASSERT_TRUE(season);
    EXPECT_EQ(season->endlessChestEarnedCount, owed);
    EXPECT_EQ(season->EndlessChestId(), "season");
    EXPECT_GT(Player().Config().endlessChestConfigs["season"].items.Size(), 1);
    while (season->endlessChestEarnedCount > 0) ASSERT_TRUE(session.Do(ClaimEndlessChestAction(id)));
    ChangeTables(payOnlyVuvo);
    EXPECT_EQ(Player().FindEvent<SeasonPassEventModel>(id)->EndlessChestId(), "boss")
        << "new chests have the new contents";
}

TEST_F(KeptTermsTest, ATowerStaysOpenAfterThePlayerHasEnteredIt) {
    const auto& towers = Player().Config().towerConfig;
    const auto second = std::ranges::find_if(towers, [](const TowerConfig& row) { return bool(row.unlockByTower); });
    ASSERT_NE(second, towers.end());
    const TowerId id = second->towerId, first = second->unlockByTower->towerId;
    ASSERT_TRUE(session.Do(CompleteTowerRoomsCheatAction(first, second->unlockByTower->level - 1)));
    const auto raise = [](SharedGameConfig& config) {
        for (const TowerConfig& row : config.towerConfig)
            if (row.unlockByTower) Writable(*row.unlockByTower).level += 5;
    };
    ChangeTables(raise);
    EXPECT_FALSE(GetTowerAvailability(Player(), id).isUnlocked);
    ASSERT_TRUE(session.Do(CompleteTowerRoomsCheatAction(id, 0)));
    EXPECT_TRUE(GetTowerAvailability(Player(), id).isUnlocked);
}

} // namespace
} // namespace vettle

#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "Tests/Services/TestSession.h"

namespace vettle {
namespace {

// The tables change between two sessions.
struct KeptTermsTest : testing::Test {
    PlayerModel& Player() { return session.backend.Player(); }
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

TEST_F(KeptTermsTest, AContractRunsAsItWasSoldWhateverBecomesOfItsRow) {
    const auto& contract = *MonthlySubscriptionData::GetApplicableConfig(Player());
    const int days = contract.durationDays, rewards = contract.dailyReward.Size();
    ASSERT_TRUE(session.Do(MonthlySubscriptionActivateCheatAction(contract.monthlySubscriptionId)));
    const auto shorten = [](SharedGameConfig& config) {
        for (const MonthlySubscriptionConfig& row : config.monthlySubscriptionConfigs)
            const_cast<MonthlySubscriptionConfig&>(row).durationDays = 1;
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
    EXPECT_EQ(MonthlySubscriptionData::GetApplicableConfig(Player())->durationDays, 1) << "the next one is sold anew";
}

TEST_F(KeptTermsTest, AFundPaysEachMilestoneOnceWhenItsMilestonesHaveANewName) {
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
                const_cast<GrowthFundConfig&>(each).milestonesConfig =
                    ConfigRef<GrowthFundMilestonesConfig>(each.milestonesConfig.Key().String() + "_2");
        ConfigValidationResult problems;
        config.Link(problems);
        EXPECT_EQ(problems.ErrorCount(), 0);
    });
    const GrowthFundState* const state = Player().GrowthFunds().TryGetState(id);
    ASSERT_TRUE(state && state->purchasedMilestonesConfig);
    EXPECT_EQ(state->purchasedMilestonesConfig->growthFundMilestonesId, sold);
}

} // namespace
} // namespace vettle

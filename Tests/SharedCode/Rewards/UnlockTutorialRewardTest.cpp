#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {
namespace {

struct FeatureReward {
    const char* feature; // its name in the analytics
    Poly<PlayerActionRoot> claim;
};

std::vector<FeatureReward> GetFeatureRewards() {
    return {{"idle_income", ClaimIdleIncomeUnlockRewardAction()},
            {"processing_plant", ClaimProcessingPlantUnlockRewardAction()},
            {"tower", ClaimTowerUnlockRewardAction("Rock")},
            {"tower", ClaimTowerUnlockRewardAction("Paper")}};
}

void RecordTowers(PlayerModel& player) {
    for (const char* tower : {"Rock", "Paper"}) player.Towers().SetTowerUnlocked(tower, true);
}

TEST(UnlockTutorialReward, IsGrantedOnceForEachFeature) {
    TestPlayer player([](SharedGameConfig& config) {
        config.globalOptions->featureUnlockTutorialReward = InitialCurrency{CurrenciesType::Didivar, 9};
    });
    RecordTowers(player);
    const auto& events = player.Listen<AnalyticsEventMessage>();
    int owned = 0;
    for (const FeatureReward& reward : GetFeatureRewards()) {
        SCOPED_TRACE(reward.feature);
        EXPECT_EQ(reward.claim->Run(player, true), ActionResult::Success);
        EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Didivar), owned += 9);
        const auto& event = *events.back().event.As<PlayerEventEconomyTransaction>();
        EXPECT_EQ(event.source, "unlock_tutorial");
        EXPECT_EQ(event.sourceExtraInfo, reward.feature);
        EXPECT_EQ(reward.claim->Run(player, true), PlatformResult::RewardAlreadyClaimed);
    }
    // The player has no such tower.
    EXPECT_EQ(player.Do(ClaimTowerUnlockRewardAction("Scissors")), PlatformResult::UnknownError);
    EXPECT_EQ(player.Do(ClaimTowerUnlockRewardAction()), PlatformResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Didivar), owned);
}

TEST(UnlockTutorialReward, IsRefusedIfNoneIsConfigured) {
    TestPlayer player;
    RecordTowers(player);
    for (const FeatureReward& reward : GetFeatureRewards())
        EXPECT_EQ(reward.claim->Run(player, true), PlatformResult::UnknownError) << reward.feature;
    EXPECT_FALSE(player.Towers().towers[0]->featureUnlockRewardGranted);
}

} // namespace
} // namespace vettle

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {
namespace {

struct Present {
    const char* feature; // its name in the analytics
    Poly<PlayerActionRoot> claim;
};

std::vector<Present> Presents() {
    return {{"idle_income", ClaimIdleIncomeUnlockRewardAction()},
            {"processing_plant", ClaimProcessingPlantUnlockRewardAction()},
            {"tower", ClaimTowerUnlockRewardAction("Rock")},
            {"tower", ClaimTowerUnlockRewardAction("Paper")}};
}

void RecordTowers(PlayerModel& player) {
    for (const char* tower : {"Rock", "Paper"}) player.Towers().SetTowerUnlocked(tower, true);
}

TEST(UnlockReward, ComesOnceForEachFeature) {
    TestPlayer player([](SharedGameConfig& config) {
        config.globalOptions.featureUnlockTutorialReward = InitialCurrency{CurrenciesType::Didivar, 9};
    });
    RecordTowers(player);
    const auto& events = player.Listen<AnalyticsEventMessage>();
    int owned = 0;
    for (const Present& present : Presents()) {
        SCOPED_TRACE(present.feature);
        EXPECT_EQ(present.claim->Run(player, true), ActionResult::Success);
        EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Didivar), owned += 9);
        const auto& event = *events.back().event.As<PlayerEventEconomyTransaction>();
        EXPECT_EQ(event.source, "unlock_tutorial");
        EXPECT_EQ(event.sourceExtraInfo, present.feature);
        EXPECT_EQ(present.claim->Run(player, true), PlatformResult::RewardAlreadyClaimed);
    }
    // The player has no such tower.
    EXPECT_EQ(player.Do(ClaimTowerUnlockRewardAction("Scissors")), PlatformResult::UnknownError);
    EXPECT_EQ(player.Do(ClaimTowerUnlockRewardAction()), PlatformResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Didivar), owned);
}

TEST(UnlockReward, WaitsUntilOneIsConfigured) {
    TestPlayer player;
    RecordTowers(player);
    for (const Present& present : Presents())
        EXPECT_EQ(present.claim->Run(player, true), PlatformResult::UnknownError) << present.feature;
    EXPECT_FALSE(player.Towers().towers[0]->featureUnlockRewardGranted);
}

} // namespace
} // namespace vettle

#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/RechargeablesData.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;

namespace {

struct Rechargeables : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        config.rechargeableConfigs.Add({Battergy, 5, 2, ModelDuration(10min)});
        config.rechargeableConfigs.Add({TournamentTicket, 3, 3, ModelDuration(10min)});
    }};
    void Set(CurrenciesType type, int amount) { player.Currencies().SetCurrency(type, amount, player, {}); }
    int Amount(CurrenciesType type) { return player.Currencies().GetAmount(type); }
};

TEST_F(Rechargeables, RefillOnePortionPerTickUpToTheLimit) {
    Set(Battergy, 0);
    player.Pass(10min - 1ms);
    EXPECT_EQ(Amount(Battergy), 0);
    player.Pass(1h); // six portions are due
    EXPECT_EQ(Amount(Battergy), 2);
    EXPECT_EQ(player.Rechargeables().activeRechargeables.At(Battergy)->rechargeStartTime,
              TestPlayer::Start + ModelDuration(10min)); // one period later, not the current time
    player.Pass(0s);
    player.Pass(0s);
    EXPECT_EQ(Amount(Battergy), 5); // the limit, although 6 are due
    EXPECT_TRUE(player.Rechargeables().activeRechargeables.IsEmpty());
    EXPECT_EQ(player.deferredAnalyticsModel->eventsQueue.Size(), 3);
}

TEST_F(Rechargeables, AFullCurrencyEndsTheTick) {
    Set(TournamentTicket, 0);
    Set(Battergy, 4);
    player.Pass(10min);
    EXPECT_EQ(Amount(TournamentTicket), 3);
    EXPECT_EQ(Amount(Battergy), 4);
    player.Pass(0s);
    EXPECT_EQ(Amount(Battergy), 5);
}

TEST_F(Rechargeables, SpendingFromTheLimitStartsTheTimer) {
    Set(Battergy, 9);
    EXPECT_TRUE(player.Rechargeables().activeRechargeables.IsEmpty());
    player.Pass(1h);
    EXPECT_TRUE(player.Currencies().TrySpend(Battergy, 5, player, {}));
    player.Pass(9min);
    EXPECT_EQ(Amount(Battergy), 4);
    player.Pass(1min);
    EXPECT_EQ(Amount(Battergy), 5);
}

} // namespace
} // namespace vettle

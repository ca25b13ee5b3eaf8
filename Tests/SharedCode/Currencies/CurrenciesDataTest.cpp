#include "SharedCode/Currencies/CurrenciesData.h"

#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/RechargeablesData.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;
using testing::ElementsAre;

namespace {

const RewardSource kGift{.source = "gift"};

TEST(CurrenciesData, ComparesOnlyExistingBalances) {
    TestPlayer player;
    CurrenciesData& currencies = player.Currencies();
    EXPECT_EQ(currencies.GetAmount(Vuvo), 0);
    EXPECT_TRUE(currencies.currencies.IsEmpty()); // a query adds no entry
    EXPECT_TRUE(currencies.IsEnough(Vuvo, 0));
    EXPECT_FALSE(currencies.IsEnough(Vuvo, -1));
    currencies.AddCurrency(Vuvo, 0, player, kGift);
    EXPECT_TRUE(currencies.IsEnough(Vuvo, -1));
}

TEST(CurrenciesData, PublishesAChangeBeforeItsAnalytics) {
    TestPlayer player;
    const auto& changes = player.Listen<CurrencyUpdatedMessage>();
    const auto& events = player.Listen<AnalyticsEventMessage>();

    player.Currencies().AddCurrency(ScrapDust, 30, player, kGift);
    player.Currencies().SetCurrency(ScrapDust, 10, player, kGift);
    // No change: sends a message, but nothing to analytics.
    player.Currencies().SetCurrency(ScrapDust, 10, player, kGift);

    EXPECT_THAT(player.messages,
                ElementsAre("CurrencyUpdatedMessage", "AnalyticsEventMessage", "CurrencyUpdatedMessage",
                            "AnalyticsEventMessage", "CurrencyUpdatedMessage"));
    EXPECT_EQ(changes[1].amount, -20);
    EXPECT_EQ(changes[2].amount, 0);
    const auto& spent = *events[1].event.As<PlayerEventEconomyTransaction>();
    EXPECT_EQ(spent.direction, TransactionDirection::Spend);
    EXPECT_EQ(spent.itemId, "ScrapDust");
    EXPECT_EQ(spent.amount, 20);
    EXPECT_EQ(spent.balance, 10);
    EXPECT_EQ(spent.source, "gift");
}

} // namespace

} // namespace vettle

#include "SharedCode/Currencies/CurrencyActions.h"

#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using enum CurrenciesType;
using Group = RiskyCurrencyTransactionGroup;

namespace {

struct Server : PlayerServerListener {
    std::vector<std::tuple<Group, CurrenciesType, std::int64_t>> transactions;
    void OnRiskyCurrencyTransaction(Group group, CurrenciesType type, std::int64_t change) override {
        transactions.emplace_back(group, type, change);
    }
};

TEST(UpdateCurrencyAction, ReportsTheChangeToTheServer) {
    struct Case {
        int itemType;
        const char* source;
        Group group;
    };
    for (const Case& c : {Case{3, "saga", Group::SagaMilestones}, Case{8, "tutorial", Group::Tutorial},
                          Case{7, "cheats", Group::Cheat}, Case{99, "cheats", Group::Cheat}}) {
        SCOPED_TRACE(c.itemType);
        Server server;
        TestPlayer player;
        player.SetServerListener(&server);
        const auto& events = player.Listen<AnalyticsEventMessage>();
        EXPECT_EQ(player.Do(UpdateCurrencyAction(Vettle, 50, false, c.itemType)), ActionResult::Success);
        EXPECT_EQ(player.Do(UpdateCurrencyAction(Vettle, 20, true, c.itemType)), ActionResult::Success);
        EXPECT_EQ(player.Currencies().GetAmount(Vettle), 20);
        EXPECT_EQ(events[0].event.As<PlayerEventEconomyTransaction>()->source, c.source);
        EXPECT_EQ(server.transactions, (decltype(server.transactions){{c.group, Vettle, 50}, {c.group, Vettle, -30}}));
    }
}

TEST(UpdateCurrencyAction, WrapsAroundForExtremeAmounts) {
    constexpr int minValue = std::numeric_limits<int>::min();
    TestPlayer player;
    for (const int expected : {minValue, 0}) {
        EXPECT_EQ(player.Do(UpdateCurrencyAction(Vettle, minValue, false, 0)), ActionResult::Success);
        EXPECT_EQ(player.Currencies().GetAmount(Vettle), expected);
    }
}

TEST(UpdateCurrencyCheatServerAction, RefusesAnUnknownMethod) {
    TestPlayer player;
    using Action = UpdateCurrencyCheatServerAction;
    EXPECT_EQ(player.Do(Action(Vettle, 50, CurrencyUpdateMethod::Set)), ActionResult::Success);
    EXPECT_EQ(player.Do(Action(Vettle, -20, CurrencyUpdateMethod::Add)), ActionResult::Success);
    EXPECT_EQ(player.Do(Action(Vettle, 1, CurrencyUpdateMethod(2))), PlatformResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 30);
}

TEST(ResourceConversionAction, BuysTheMissingAmount) {
    const CurrencyMetaResource vuvo(Vuvo), vettle(Vettle), dust(ScrapDust);
    const TLEChestKeyMetaResource keys("spring");
    struct Case {
        const char* name;
        Poly<MetaResourceBase> requested;
        int required;
        ActionOutcome outcome;
        int vuvoLeft;
    };
    for (const Case& c : {
             Case{"some", vettle, 30, ActionResult::Success, 960},
             Case{"none", vettle, 5, ActionResult::Success, 1000},
             Case{"with all that there is", vettle, 510, ActionResult::Success, 0},
             Case{"too much", vettle, 511, ActionResult::NotEnoughResources, 1000},
             Case{"more than a number holds", vettle, 2'147'483'647, ActionResult::NotEnoughResources, 1000},
             Case{"keys at the price of their event", keys, 10, ActionResult::Success, 820},
             Case{"without a rate", dust, 1, ActionResult::UnknownError, 1000},
             Case{"nothing", nullptr, 1, ActionResult::UnknownError, 1000},
         }) {
        SCOPED_TRACE(c.name);
        TestPlayer player([&](SharedGameConfig& config) { config.resourceConversions.Add({1, vettle, vuvo, 2}); });
        player.Currencies().AddCurrency(Vuvo, 1000, player, {});
        player.Currencies().AddCurrency(Vettle, 10, player, {});
        TLEChestEventContent content;
        content.keyId = "spring";
        content.keyPriceInVuvo = 30;
        player.AddEvent({{0, 1}, {}, content}, TLEChestEventModel());
        player.FindEvent<TLEChestEventModel>({0, 1})->keysAmount = 4;

        EXPECT_EQ(player.Do(ResourceConversionAction(c.requested, c.required)), c.outcome);
        EXPECT_EQ(player.Currencies().GetAmount(Vuvo), c.vuvoLeft);
        if (c.outcome == ActionResult::Success) EXPECT_GE(c.requested->GetOwned(player), c.required);
    }
}

TEST(ResourceConversionAction, TakesNoPaymentForKeysOfAnEventThatHasEnded) {
    TestPlayer player;
    player.Currencies().AddCurrency(Vuvo, 100, player, {});
    TLEChestEventContent content;
    content.keyId = "spring";
    content.keyPriceInVuvo = 30;
    player.AddEvent({{0, 1}, {}, content}, TLEChestEventModel());
    auto& event = *player.FindEvent<TLEChestEventModel>({0, 1});
    event.phase = LiveOpsEventPhase::Review;
    event.isExpiredKeyConversionCompleted = true;
    EXPECT_EQ(player.Do(ResourceConversionAction(TLEChestKeyMetaResource("spring"), 1)), ActionResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 100);
}

} // namespace
} // namespace vettle

#include "App/GameHost.h"
#include "Platform/Device/Device.h"
#include "Services/GameServices.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "Tests/App/GrownPlayer.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

Poly<BackendPurchaseContent> HandfulOfVuvo() {
    OfferPurchaseContent content;
    content.groupId = "vuvo";
    content.offerId = "vuvo_80";
    content.rewards = {CurrencyReward(CurrenciesType::Vuvo, 80)};
    return Poly<BackendPurchaseContent>(content);
}

// A game that can end at any moment.
struct Buyer {
    explicit Buyer(MemoryFiles files = GrownPlayer())
        : host(std::make_unique<GameHost>(GameOptions{.files = std::move(files)})) {
        WaitForSession();
    }
    void WaitForSession() {
        for (int i = 0; i < 3000 && !host->game.backend.Connection().IsConnected(); ++i) Pass(1);
        Pass(10);
    }
    Store& TheStore() { return host->game.device->store; }
    int Vuvo() { return host->game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); }
    void Pass(int frames) {
        for (int i = 0; i < frames; ++i) {
            host->Run(10ms);
            for (const StorePurchase& purchase : TheStore().Unfinished()) paid.insert(purchase.transaction);
        }
    }
    void Kill() { // nothing is saved on the way out
        (void)host->game.backend.Connection().HasSaved();
        const MemoryFiles left = static_cast<TestDevice&>(*host->game.device).memory;
        host.reset();
        host = std::make_unique<GameHost>(GameOptions{.files = left});
        WaitForSession();
    }

    std::unique_ptr<GameHost> host;
    std::set<Text> paid;
};

TEST(StorePurchases, EachPaymentIsGrantedOnceWhateverHappens) {
    std::mt19937 dice(7);
    const auto chance = [&](int percent) { return static_cast<int>(dice() % 100) < percent; };
    Buyer buyer;
    buyer.TheStore().ask = nullptr;
    const int before = buyer.Vuvo();
    for (int i = 0; i < 60; ++i) {
        buyer.TheStore().ask = nullptr;
        if (chance(50)) buyer.TheStore().nextAnswer = ValuesOf<StoreAnswer>()[dice() % ValuesOf<StoreAnswer>().size()];
        Services().iap.PayAsync("com.vettle.vuvo_80", HandfulOfVuvo());
        if (chance(25)) buyer.host->SetFault("loss:+ConnectionLost*1");
        buyer.Pass(static_cast<int>(dice() % 12));
        if (chance(40)) buyer.Kill();
        if (chance(20)) buyer.TheStore().Approve();
        buyer.WaitForSession();
    }
    buyer.Kill(); // what waits is approved then
    buyer.Pass(200);
    EXPECT_GT(buyer.paid.size(), 20u);
    EXPECT_EQ(buyer.Vuvo(), before + 80 * static_cast<int>(buyer.paid.size()));
    EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty());
}

TEST(StorePurchases, WhatWaitsForApprovalIsNotSoldASecondTime) {
    Buyer buyer;
    buyer.TheStore().ask = nullptr;
    const int before = buyer.Vuvo();
    for (int i = 0; i < 2; ++i) {
        buyer.TheStore().nextAnswer = StoreAnswer::WaitsForApproval;
        const Task<Payment> payment = Services().iap.PayAsync("com.vettle.vuvo_80", HandfulOfVuvo());
        buyer.Pass(20);
        ASSERT_TRUE(payment.IsDone());
        EXPECT_EQ(payment.Result().end, PaymentEnd::WaitsForApproval);
        EXPECT_EQ(buyer.TheStore().Unfinished().Size(), 1);
    }
    buyer.TheStore().Approve();
    buyer.Pass(50);
    EXPECT_EQ(buyer.Vuvo(), before + 80);
}

TEST(StorePurchases, WhatBringsNothingIsNotSold) {
    Buyer buyer;
    PlayerModel& player = buyer.host->game.backend.Player();
    struct Case {
        const char* name;
        Poly<PlayerReward> reward;
        bool canBeGranted;
    };
    for (const Case& c : {Case{"a currency", CurrencyReward(CurrenciesType::Vuvo, 1), true},
                          Case{"keys of a chest that isn't there", TLEChestKeyReward(1, "volcano_key"), false},
                          Case{"the same, with something in their place",
                               TLEChestKeyRewardContainer(TLEChestKeyReward(1, "volcano_key")), true},
                          Case{"the premium of a chapter that no season has", SeasonPassPremiumReward(99, 0), false}}) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(c.reward->CanBeGranted(player), c.canBeGranted);
    }

    const GrowthFundConfig& fund = *std::ranges::find_if(
        player.Config().growthFunds, [](const GrowthFundConfig& each) { return !each.IsDeleted(); });
    const GrowthFundPurchaseContent content(fund.growthFundId, {});
    Session& session = buyer.host->game.backend.Connection();
    EXPECT_TRUE(session.CanDeliver(content));
    session.Purchase(Poly<BackendPurchaseContent>(content), {});
    buyer.Pass(20);
    EXPECT_FALSE(session.CanDeliver(content)) << "he has it";
}

} // namespace
} // namespace vettle

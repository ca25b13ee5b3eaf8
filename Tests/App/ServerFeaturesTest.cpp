#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Services/Player/CurrencyService.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/TimedChest/TLEChestEvent.h"
#include "Tests/App/SimulatedPlayer.h"
#include "Tests/App/SimulatedServer.h"
#include "Tests/App/StarterSession.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

struct ServerFeaturesTest : StarterSession {
    // "Day By Day NormalActive"
    std::vector<std::string> Events() {
        std::vector<std::string> events;
        for (const auto& [id, event] : Player().Events()) {
            const LiveOpsEventContent& content = *event->content;
            for (const EventKind& kind : EventKinds())
                if (typeid(content) == kind.content) events.push_back(Format("{0} {1}", kind.name, event->phase));
        }
        std::ranges::sort(events);
        return events;
    }
    int Amount(CurrenciesType type) { return Player().Currencies().GetAmount(type); }
};

TEST_F(ServerFeaturesTest, EventsComeAndGoByTheCalendar) {
    Open();
    EXPECT_THAT(Events(),
                IsSupersetOf({"Boss Fight Preview", "Day By Day NormalActive", "Season Pass Event NormalActive"}));
    for (const RollingOffersEventModel* event : EventsOf<RollingOffersEventModel>(Player()))
        EXPECT_NE(event->EventContent()->staticDataAssetKey, "EventBundleStaticData/conveyor")
            << "it is for who has been here for two days";
    const auto before = Player().Events();
    Sleep(24h * 10);
    Open();
    EXPECT_THAT(Events(),
                IsSupersetOf({"Boss Fight NormalActive", "Day By Day NormalActive", "Rolling Offers NormalActive",
                              "Season Pass Event NormalActive", "TLE Chest NormalActive"}));
    EXPECT_THAT(Events(), Not(Contains(EndsWith("Concluded"))))
        << "what is over has left, so that nothing more goes to it";
    for (const auto& [id, event] : Player().Events())
        if (event->phase == LiveOpsEventPhase::NormalActive && !event.As<TLEChestEventModel>() &&
            !event.As<BossFightEventModel>() && !event.As<RollingOffersEventModel>()) {
            EXPECT_TRUE(before.Contains(id)) << "and not a new one";
        }
}

TEST_F(ServerFeaturesTest, NobodyJoinsAnEventThatIsOver) {
    Sleep(24h * 7);
    Open();
    EXPECT_THAT(Events(), Not(Contains(AnyOf(EndsWith("Review"), EndsWith("Concluded")))));
}

// What an event still holds waits for the player, however long after its end he comes back.
struct ComingBackAfterAnEvent : ServerFeaturesTest, WithParamInterface<std::chrono::hours> {
    template <class Model> Model* Find(const Text& bundle) {
        for (Model* event : EventsOf<Model>(Player()))
            if (event->EventContent()->bundleAssetKey == bundle) return event;
        return nullptr;
    }
};

TEST_P(ComingBackAfterAnEvent, FindsTheRewardsOfItsMilestones) {
    const Text name = "EventBundleStaticData/big_cleanup";
    Open(); // it is not for his first week
    Sleep(24h * 15);
    Open();
    ASSERT_EQ(Do(AddTLEDayByDayXPCheatAction(60, "big_cleanup")), ActionResult::Success);
    Sleep(24h * 6 + GetParam());
    Open();
    const auto* const event = Find<DayByDayEventModel>(name);
    ASSERT_TRUE(event);
    EXPECT_EQ(event->phase, LiveOpsEventPhase::Review);
    const int before = Amount(CurrenciesType::Vettle);
    EXPECT_EQ(Do(DayByDayEndEventWithClaimRewardsAction(event->id)), ActionResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), before + 3000);
    Sleep(24h);
    Open();
    EXPECT_FALSE(Find<DayByDayEventModel>(name)) << "it has nothing more to give";
}

TEST_P(ComingBackAfterAnEvent, ConvertsTheKeysOfItsChest) {
    const Text name = "EventBundleStaticData/volcano_chest";
    Sleep(24h * 9);
    Open();
    ASSERT_EQ(Do(AddTLEChestKeysAction(7, "volcano_key")), ActionResult::Success);
    Sleep(24h * 4 + GetParam());
    Open();
    const auto* const event = Find<TLEChestEventModel>(name);
    ASSERT_TRUE(event);
    const int before = Amount(CurrenciesType::PrintKey);
    EXPECT_EQ(Do(ConvertExpiredTLEChestKeysAction(event->id)), ActionResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), before + 7);
}

INSTANTIATE_TEST_SUITE_P(, ComingBackAfterAnEvent, Values(12h, 30h, 24h * 40));

TEST_F(ServerFeaturesTest, ADailyGiftIsThereEachDayWhateverTheHour) {
    Sleep(9h);
    for (int day = 0; day < 14; ++day) {
        SCOPED_TRACE(day);
        Open();
        EXPECT_EQ(Do(PurchaseSoftOfferAction("daily_gift", "daily_gift", {})), ActionResult::Success);
        EXPECT_NE(Do(PurchaseSoftOfferAction("daily_gift", "daily_gift", {})), ActionResult::Success);
        Sleep(day % 2 ? 26h : 22h);
    }
}

TEST_F(ServerFeaturesTest, MailsComeOnce) {
    Open();
    const int first = Player().mailInbox.Size();
    ASSERT_GE(first, 2);
    const PlayerMailItem& welcome = *Player().mailInbox[0];
    const int before = Amount(CurrenciesType::Vettle);
    ConsumeMailAction consume;
    consume.mailId = welcome.Id();
    EXPECT_EQ(Do(consume), PlatformResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), before + 200);
    EXPECT_EQ(Do(consume), PlatformResult::RewardAlreadyClaimed);

    Sleep(24h);
    Open();
    ASSERT_EQ(Player().mailInbox.Size(), first + 1);
    const auto* gift = Player().mailInbox[first]->contents.As<MailDailyGift>();
    ASSERT_TRUE(gift);
    EXPECT_EQ(gift->day, DailyMailGiftType::SecondDay);
}

TEST_F(ServerFeaturesTest, PlayersGetTheNameThatTheyAskFor) {
    Open();
    const Text first = Player().playerName;
    for (const auto& [wanted, given] : {std::pair<Text, Text>("x", first), std::pair<Text, Text>("Ada", "Ada")}) {
        PlayerChangeOwnNameWithSourceRequest request;
        request.newName = wanted;
        request.source = PlayerNameSource::GooglePlay;
        backend->Connection().Send(Poly<BackendMessage>(request));
        Pass(300ms);
        EXPECT_EQ(Player().playerName, given);
    }
    EXPECT_EQ(Player().playerNameSource, PlayerNameSource::GooglePlay);
}

TEST_F(ServerFeaturesTest, MoneySpentIsRemembered) {
    Open();
    const auto* offer = Player().ActiveConfig()->FindOffer("vuvo_80");
    ASSERT_TRUE(offer);
    const int before = Amount(CurrenciesType::Vuvo);
    OfferPurchaseContent content;
    content.offerId = "vuvo_80";
    content.groupId = "vuvo";
    for (const auto& reward : dynamic_cast<const ShopOfferInfo&>(*offer).rewards)
        content.rewards.Add(Poly<PlayerRewardRoot>(reward));
    backend->Connection().Purchase(Poly<BackendPurchaseContent>(content), "com.vettle.vuvo_80", Fix64(2));
    Pass(500ms);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), before + 80);
    Open();
    EXPECT_EQ(Player().totalStoreSpend, Fix64(2));
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), before + 80);
}

// What a cheat brings is suspicious, what it takes is not.
TEST(PlayerWatch, CountsWhatCheatsHaveBrought) {
    SimulatedPlayer player(1);
    SimulatedServer server(player);
    const auto cheat = [&](int change) {
        return UpdateCurrencyAction(CurrenciesType::Vuvo, change, false, static_cast<int>(ItemType::Cheat))
            .Execute(player, true);
    };
    const auto& watched =
        player.riskyCurrencyAccrualStats->GetOrCreateEntry(RiskyCurrencyTransactionGroup::Cheat, CurrenciesType::Vuvo);
    for (const int change : {50, -20, 5}) EXPECT_EQ(cheat(change), ActionResult::Success);
    EXPECT_EQ(watched.totalAccrued, 55);
}

} // namespace
} // namespace vettle

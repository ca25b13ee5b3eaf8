#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Services/Player/CurrencyService.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Simulation/SimulatedPlayer.h"
#include "Simulation/SimulatedServer.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/StarterSession.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

struct ServerFeaturesTest : StarterSession {
    // The name and phase of each event, for example "Day By Day NormalActive".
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

TEST_F(ServerFeaturesTest, EventsFollowTheCalendar) {
    SleepUntil(NextRound("giga_press", device.clock.UtcNow()).startsAt - 1h);
    Open();
    EXPECT_THAT(Events(), IsSupersetOf({"Boss Fight Preview", "Day By Day NormalActive"}));
    for (const RollingOffersEventModel* event : EventsOf<RollingOffersEventModel>(Player()))
        EXPECT_NE(event->EventContent()->staticDataAssetKey, "EventBundleStaticData/conveyor")
            << "this event opens after the player's second day";
    struct Case {
        const char* event;
        const char* expected;
    };
    for (const Case& c :
         {Case{"giga_press", "Boss Fight NormalActive"}, Case{"season_of_rust", "Season Pass Event NormalActive"},
          Case{"volcano_chest", "TLE Chest NormalActive"}, Case{"conveyor", "Rolling Offers NormalActive"}}) {
        SCOPED_TRACE(c.event);
        const auto before = Player().Events();
        SleepUntil(NextRound(c.event, device.clock.UtcNow() + 24h * 2).startsAt + 2h);
        Open();
        EXPECT_THAT(Events(), Contains(c.expected));
        EXPECT_THAT(Events(), Not(Contains(EndsWith("Concluded"))))
            << "a concluded event must be removed, so that it receives no more rewards";
        for (const auto& [id, event] : before)
            if (event->schedule && Player().Now() < event->schedule->EnabledEndTime()) {
                EXPECT_TRUE(Player().Events().Contains(id)) << "the player stays in a running event";
            }
        std::set<std::string> joined;
        for (const auto& [id, event] : Player().Events())
            EXPECT_TRUE(joined.insert(ToBytes(event->schedule) + ToBytes(event->content)).second)
                << "the player must not join an event twice";
    }
}

TEST_F(ServerFeaturesTest, FinishedEventCannotBeJoined) {
    SleepUntil(NextRound("giga_press", device.clock.UtcNow()).endsAt + 1h);
    Open();
    EXPECT_THAT(Events(), Not(Contains(AnyOf(EndsWith("Review"), EndsWith("Concluded")))));
}

// The rewards of an event wait for the player, however long after its end the player returns.
struct ComingBackAfterAnEvent : ServerFeaturesTest, WithParamInterface<std::chrono::hours> {
    template <class Model> Model* Find(const Text& bundle) {
        for (Model* event : EventsOf<Model>(Player()))
            if (event->EventContent()->bundleAssetKey == bundle) return event;
        return nullptr;
    }
};

TEST_P(ComingBackAfterAnEvent, FindsTheRewardsOfItsMilestones) {
    const Text name = "EventBundleStaticData/big_cleanup";
    Open(); // the player's first week must pass, since this event is closed until then
    const Round round = NextRound("big_cleanup", device.clock.UtcNow() + 24h * 9);
    SleepUntil(round.startsAt + 24h);
    Open();
    const DayByDayMilestoneConfig& first = *GetDayByDayContent("big_cleanup").milestones[0];
    ASSERT_EQ(Do(AddTLEDayByDayXPCheatAction(first.rewardAmountRequiredForClaim, "big_cleanup")),
              ActionResult::Success);
    SleepUntil(round.endsAt + GetParam());
    Open();
    const auto* const event = Find<DayByDayEventModel>(name);
    ASSERT_TRUE(event);
    EXPECT_EQ(event->phase, LiveOpsEventPhase::Review);
    const ModelGuid id = event->id;
    const int before = Amount(CurrenciesType::Vettle);
    EXPECT_EQ(Do(DayByDayEndEventWithClaimRewardsAction(id)), ActionResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), before + AmountIn(first.rewards, CurrenciesType::Vettle));
    Sleep(24h);
    Open();
    EXPECT_FALSE(Player().Events().Contains(id)) << "an event without rewards must be removed";
}

TEST_P(ComingBackAfterAnEvent, ConvertsTheKeysOfItsChest) {
    const Text name = "EventBundleStaticData/volcano_chest";
    const Round round = NextRound("volcano_chest", device.clock.UtcNow());
    SleepUntil(round.startsAt + 24h);
    Open();
    ASSERT_EQ(Do(AddTLEChestKeysAction(7, "volcano_key")), ActionResult::Success);
    SleepUntil(round.endsAt + GetParam());
    Open();
    const auto* const event = Find<TLEChestEventModel>(name);
    ASSERT_TRUE(event);
    const int before = Amount(CurrenciesType::PrintKey), rate = event->EventContent()->conversionRateToStandaloneKey;
    EXPECT_EQ(Do(ConvertExpiredTLEChestKeysAction(event->id)), ActionResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), before + 7 * rate);
}

INSTANTIATE_TEST_SUITE_P(, ComingBackAfterAnEvent, Values(12h, 30h, 24h * 40));

TEST_F(ServerFeaturesTest, DailyGiftIsAvailableOnceEachDay) {
    Sleep(9h);
    for (int day = 0; day < 14; ++day) {
        SCOPED_TRACE(day);
        Open();
        EXPECT_EQ(Do(PurchaseSoftOfferAction("daily_gift", "daily_gift", {})), ActionResult::Success);
        EXPECT_NE(Do(PurchaseSoftOfferAction("daily_gift", "daily_gift", {})), ActionResult::Success);
        Sleep(day % 2 ? 26h : 22h);
    }
}

TEST_F(ServerFeaturesTest, EachMailArrivesOnce) {
    Open();
    const int first = Player().mailInbox.Size();
    ASSERT_GE(first, 2);
    const PlayerMailItem& welcome = *Player().mailInbox[0];
    EXPECT_EQ(welcome.contents->createdAt, welcome.sentAt);
    const int before = Amount(CurrenciesType::Vettle),
              attached = AmountIn(welcome.contents->ConsumableRewards(), CurrenciesType::Vettle);
    ConsumeMailAction consume;
    consume.mailId = welcome.Id();
    EXPECT_EQ(Do(consume), PlatformResult::Success);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), before + attached);
    EXPECT_EQ(Do(consume), PlatformResult::RewardAlreadyClaimed);

    Sleep(24h);
    Open();
    ASSERT_EQ(Player().mailInbox.Size(), first + 1);
    const auto* gift = Player().mailInbox[first]->contents.As<MailDailyGift>();
    ASSERT_TRUE(gift);
    EXPECT_EQ(gift->day, DailyMailGiftType::SecondDay);
}

TEST_F(ServerFeaturesTest, PlayerReceivesTheRequestedName) {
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

TEST_F(ServerFeaturesTest, SpentMoneyIsRecorded) {
    Open();
    const auto* offer = Player().ActiveConfig()->FindOffer("vuvo_80");
    ASSERT_TRUE(offer);
    const auto& rewards = dynamic_cast<const ShopOfferInfo&>(*offer).rewards;
    const int before = Amount(CurrenciesType::Vuvo), bought = AmountIn(rewards, CurrenciesType::Vuvo);
    ASSERT_GT(bought, 0);
    OfferPurchaseContent content;
    content.offerId = "vuvo_80";
    content.groupId = "vuvo";
    for (const auto& reward : rewards) content.rewards.Add(Poly<PlayerRewardRoot>(reward));
    backend->Connection().Purchase(Poly<BackendPurchaseContent>(content), "com.vettle.vuvo_80", Fix64(2));
    Pass(500ms);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), before + bought);
    Open();
    EXPECT_EQ(Player().totalStoreSpend, Fix64(2));
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), before + bought);
}

// Currency gained by cheats is suspicious, currency lost by them is not.
TEST(PlayerWatch, CountsCurrencyGainedByCheats) {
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

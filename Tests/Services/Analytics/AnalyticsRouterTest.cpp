#include "Services/Analytics/AnalyticsRouter.h"
#include "Platform/Device/Device.h"
#include "Services/Events/ProgressionEventHub.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

struct AnalyticsRouterTest : testing::Test {
    AnalyticsRouterTest() {
        for (AnalyticsSender* sender : {&device.appAnalytics, &device.productAnalytics}) {
            sender->Start("key");
            sender->calls.clear();
        }
    }

    Loop loop;
    ProgressionEventHub hub;
    TestDevice device{UtcTime()};
    AnalyticsRouter router{hub, device};
};

TEST_F(AnalyticsRouterTest, SendsTransactionsToBothProviders) {
    PlayerEventEconomyTransaction spent;
    spent.direction = TransactionDirection::Spend;
    spent.itemId = "Vettle";
    spent.itemCategory = ItemCategory::Currency;
    spent.amount = 5;
    hub.Publish(AnalyticsEventMessage{spent});
    const AnalyticsCall call{"event",
                             "PlayerEventEconomyTransaction",
                             {{"Direction", std::string("Spend")},
                              {"ItemId", std::string("Vettle")},
                              {"ItemCategory", std::string("Currency")},
                              {"Amount", std::int64_t{5}}}}; // values that the event does not have are left out
    EXPECT_THAT(device.appAnalytics.calls, ElementsAre(call));
    EXPECT_THAT(device.productAnalytics.calls, ElementsAre(call));
}

TEST_F(AnalyticsRouterTest, UsesSeparateNamesForProgressInLiveEvents) {
    EventsInteractionPlayerEvent progress;
    progress.eventName = EventsInteractionName::DayByDay;
    progress.progressNameExtra = "chapter";
    progress.status = EventsInteractionStatus::Progress;
    progress.progress = 2;
    SendAnalyticsEvent(device, progress);
    SendAnalyticsEvent(device, PlayerEventBattleAiDecision()); // only for the server
    EXPECT_THAT(device.productAnalytics.calls, ElementsAre(AnalyticsCall{"event",
                                                                         "Events_interaction",
                                                                         {{"event_name", std::string("dbd_event")},
                                                                          {"progress_status", std::string("progress")},
                                                                          {"progress_name", std::string("chapter")},
                                                                          {"progress_value", std::int64_t{2}}}}));
    EXPECT_TRUE(device.appAnalytics.calls.empty());
}

} // namespace
} // namespace vettle

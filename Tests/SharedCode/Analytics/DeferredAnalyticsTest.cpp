#include "SharedCode/Analytics/AnalyticsActions.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

namespace {

PlayerEventEconomyTransaction Event(int number) {
    PlayerEventEconomyTransaction event;
    event.amount = number;
    return event;
}

TEST(DeferredAnalytics, DropsTheOldestEventAndSendsTheOthersInBatches) {
    TestPlayer player;
    auto& sent = player.Listen<AnalyticsEventMessage>();
    EXPECT_EQ(player.Do(SendDeferredAnalyticEventsAction()), ActionResult::EmptyAnalyticsQueue);
    EXPECT_EQ(player.Do(EnqueueDeferredAnalyticsEventAction()), ActionResult::NullAnalyticsEvent);

    for (int i = 0; i <= 200; ++i)
        EXPECT_EQ(player.Do(EnqueueDeferredAnalyticsEventAction(Event(i))), ActionResult::Success);
    EXPECT_THAT(player.log, testing::ElementsAre(testing::EndsWith("event type: PlayerEventEconomyTransaction")));

    player.deferredAnalyticsModel->batchSendSize = 150;
    for (const int expected : {150, 200}) {
        EXPECT_EQ(player.Do(SendDeferredAnalyticEventsAction()), ActionResult::Success);
        EXPECT_EQ(sent.size(), static_cast<std::size_t>(expected));
    }
    EXPECT_EQ(sent[0].event.As<PlayerEventEconomyTransaction>()->amount, 1);
    EXPECT_EQ(sent[199].event.As<PlayerEventEconomyTransaction>()->amount, 200);
}

} // namespace
} // namespace vettle

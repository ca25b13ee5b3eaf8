#include "Services/Analytics/DeferredAnalyticsHandler.h"
#include "Platform/Device/Analytics.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Scene/UpdateService.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Analytics/AnalyticsMessages.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct DeferredAnalyticsTest : testing::Test {
    // Returns how many events are still queued after a frame at this second.
    int CountQueuedEventsAt(int second) {
        backend.player->StartClock(EpochTime(1'000'000'000 + second * 1000));
        update.onUpdate.Raise();
        return backend.player->deferredAnalyticsModel->eventsQueue.Size();
    }
    void QueueEvents(int count) {
        for (int i = 0; i < count; ++i) backend.player->EnqueueDeferredAnalyticsEvent(PlayerEventEconomyTransaction());
    }

    UpdateService update;
    QuietAppState appState;
    ProgressionEventHub hub;
    TestBackend backend;
    AnalyticsSender provider;
    DeferredAnalyticsHandler handler{update, appState, hub, backend, provider};
};

TEST_F(DeferredAnalyticsTest, SendsABatchAtEachCheck) {
    update.onUpdate.Raise(); // there is no player yet
    backend.StartSession().deferredAnalyticsModel->batchSendSize = 2;
    QueueEvents(5);
    EXPECT_EQ(CountQueuedEventsAt(0), 5); // the provider has not started
    provider.Start("key");
    EXPECT_EQ(CountQueuedEventsAt(10), 5); // checks are more than ten seconds apart
    EXPECT_EQ(CountQueuedEventsAt(11), 3);
    EXPECT_EQ(CountQueuedEventsAt(22), 1);
    hub.Publish(FlushDeferredAnalyticsMessage());
    EXPECT_EQ(CountQueuedEventsAt(23), 0);
    QueueEvents(1);
    EXPECT_EQ(CountQueuedEventsAt(24), 1);
    appState.onSessionStarted.Raise();
    EXPECT_EQ(CountQueuedEventsAt(24), 0);
}

} // namespace
} // namespace vettle

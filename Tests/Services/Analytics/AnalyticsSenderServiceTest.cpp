#include "Services/Analytics/AnalyticsSenderService.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

std::vector<std::string> TakeReports(AnalyticsSender& provider) {
    std::vector<std::string> reports;
    for (const AnalyticsCall& call : std::exchange(provider.calls, {}))
        reports.push_back(call.operation + " " + call.name);
    return reports;
}

struct AnalyticsSenderServiceTest : testing::Test {
    Loop loop;
    TestDevice device{UtcTime()};
    QuietAppState appState;
    TestBackend backend;
    AnalyticsSenderService analytics{device, appState, backend};
};

TEST_F(AnalyticsSenderServiceTest, StartsProvidersOnceAndThenUpdatesOnlyThePlayerId) {
    const CapturedLog log;
    backend.StartSession().playerId.value = 7;
    analytics.TrySendFirstStartEvent("GS_1_UMP_finish");
    analytics.InitializeAsync();
    loop.Frame(4s);
    EXPECT_FALSE(device.productAnalytics.IsStarted()); // waits for the connection, for 5 seconds at most
    loop.Frame(2s);
    loop.Frame(16ms);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_THAT(TakeReports(device.productAnalytics),
                ElementsAre("user id 7", "start ", "event Tutorial_progress", "user property ExperimentSlot1",
                            "user property ExperimentSlot2", "user property ExperimentSlot3",
                            "user property ExperimentSlot4", "user property ad_tracker_id"));
    EXPECT_THAT(TakeReports(device.attribution), ElementsAre("user id 7", "start "));
    EXPECT_THAT(TakeReports(device.appAnalytics), ElementsAre("user id 7", "start ", "event GS_1_UMP_finish"));

    backend.player->playerId.value = 8;
    analytics.InitializeAsync();
    loop.Frame(6s);
    loop.Frame(16ms);
    EXPECT_THAT(TakeReports(device.appAnalytics), ElementsAre("user id 8"));
}

TEST_F(AnalyticsSenderServiceTest, ConfigurationCanOverrideThePlayersConsent) {
    struct Case {
        ConsentFlowMode mode;
        ConsentStatus status;
        bool isGranted;
    };
    for (const Case& c : {Case{ConsentFlowMode::Normal, ConsentStatus::Required, false},
                          Case{ConsentFlowMode::Normal, ConsentStatus::Obtained, true},
                          Case{ConsentFlowMode::EnforceAllow, ConsentStatus::Required, true},
                          Case{ConsentFlowMode::EnforceDeny, ConsentStatus::Obtained, false}}) {
        SCOPED_TRACE(ToName(c.mode));
        backend.config->globalOptions->consentFlowMode = c.mode;
        backend.StartSession();
        device.consent.status = c.status;
        AnalyticsSenderService fresh(device, appState, backend);
        fresh.InitializeAsync();
        loop.Frame(6s);
        loop.Frame(16ms);
        EXPECT_EQ(device.appAnalytics.calls.back().values.front().second, AnalyticsValue(std::int64_t{c.isGranted}));
    }
}

TEST_F(AnalyticsSenderServiceTest, ReportsScreensAndClicksToBothProviders) {
    device.productAnalytics.Start("key");
    device.appAnalytics.Start("key");
    analytics.HandleScreenShow("level_info_popup", "local_map", 3, "Junkyard_Easy");
    for (const AnalyticsSender* provider : {&device.productAnalytics, &device.appAnalytics})
        EXPECT_THAT(provider->calls.back().values,
                    ElementsAre(std::pair("UIAction", AnalyticsValue("ScreenShow")),
                                std::pair("Source", AnalyticsValue("local_map")),
                                std::pair("UIElement", AnalyticsValue("level_info_popup")),
                                std::pair("UIElementValue", AnalyticsValue(std::int64_t{3})),
                                std::pair("UIElementInfo", AnalyticsValue("Junkyard_Easy"))));
    analytics.HandleClick("delete_account", "");
    EXPECT_THAT(device.productAnalytics.calls.back().values,
                ElementsAre(std::pair("UIAction", AnalyticsValue("Click")),
                            std::pair("UIElement", AnalyticsValue("delete_account"))));
}

TEST_F(AnalyticsSenderServiceTest, KeepsTheLatestValueOfEachCrashKey) {
    analytics.SetCrashReportCustomKey("store", "starting");
    analytics.SetCrashReportCustomKey("store", "ready");
    EXPECT_TRUE(device.appAnalytics.calls.empty());
    analytics.InitializeAsync();
    loop.Frame(6s);
    loop.Frame(16ms);
    EXPECT_THAT(TakeReports(device.appAnalytics), ElementsAre("user id test-device", "start ", "crash key store"));
    EXPECT_THAT(TakeReports(device.attribution), ElementsAre("start ")); // there is no player yet
    analytics.SetCrashReportCustomKey("store", "failed");
    EXPECT_THAT(device.appAnalytics.calls, ElementsAre(AnalyticsCall{"crash key", "store", {{"value", "failed"}}}));
}

} // namespace
} // namespace vettle

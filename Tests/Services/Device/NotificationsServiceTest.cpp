#include "Services/Device/NotificationsService.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Device/PushNotificationStaticData.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct NotificationTexts : IAssetResourceContainer, IPushNotificationResourceProvider {
    IResourceProvider* FindResourceProvider(std::type_index) const override {
        return const_cast<NotificationTexts*>(this);
    }
    const PushNotificationStaticData& GetStaticData() const override { return data; }

    PushNotificationStaticData data;
};

struct NotificationsServiceTest : testing::Test {
    NotificationsServiceTest() {
        texts.data.inactiveOneDayTitles = {"push_miss_you"};
        backend.language = {"en", {{"push_miss_you", "We miss you"}}};
        service.Retain(texts);
    }

    Loop loop;
    CapturedLog log;
    TestDevice device{std::chrono::sys_days(std::chrono::March / 4 / 2024) + 10h};
    TestBackend backend;
    LocalizationService localization{backend};
    TestLiveEvents liveEvents;
    TestTutorials tutorials;
    NotificationTexts texts;
    NotificationsService service{device, localization, liveEvents, tutorials, backend};
};

TEST_F(NotificationsServiceTest, SchedulesRemindersWhileThePlayerIsAway) {
    device.setClock.offset = 2h;
    loop.application.focusChanged.Raise(false);
    EXPECT_EQ(device.preferences.GetText("Notifications.LastActiveTime"), "03/04/2024 12:00:00");
    ASSERT_EQ(device.notifications.scheduled.size(), 5u);
    const Notification& first = device.notifications.scheduled.begin()->second;
    EXPECT_EQ(first.title, "We miss you");
    EXPECT_EQ(first.channel, "inactivity_channel");
    EXPECT_EQ(first.fireTime, std::chrono::local_days(std::chrono::March / 5 / 2024) + 12h);

    loop.application.focusChanged.Raise(true);
    EXPECT_TRUE(device.notifications.scheduled.empty());
}

TEST_F(NotificationsServiceTest, SchedulesAReminderForAReward) {
    texts.data.playerRewardTitle = texts.data.playerRewardDescription = {"push_miss_you"};
    service.SchedulePlayerRewardNotification();
    ASSERT_EQ(device.notifications.scheduled.size(), 1u);
    const Notification& reminder = device.notifications.scheduled.begin()->second;
    EXPECT_EQ(reminder.title, "We miss you");
    EXPECT_EQ(reminder.channel, "player_reward_channel");
    EXPECT_EQ(reminder.fireTime, device.clock.LocalNow() + 5min);
}

TEST_F(NotificationsServiceTest, AsksForPermissionOnceAndReportsChanges) {
    std::string journal;
    service.onPushNotificationsPermissionGranted.Add([&] { journal += "granted "; });
    service.onPushNotificationsPermissionDenied.Add([&] { journal += "denied "; });
    const auto report = [&] {
        service.ReportAuthorizationStatus();
        return std::exchange(journal, {});
    };
    EXPECT_EQ(report(), "");
    service.RequestAuthorization();
    service.RequestAuthorization();
    for (int i = 0; i < 3; ++i) loop.Frame(10ms);
    EXPECT_THAT(device.notifications.requested, testing::ElementsAre("android.permission.POST_NOTIFICATIONS"));
    EXPECT_EQ(std::exchange(journal, {}), "granted ");
    EXPECT_EQ(device.preferences.GetInt("Notifications.LastPermissionGranted"), 1);
    EXPECT_EQ(report(), "");
    device.notifications.hasPermission = false;
    EXPECT_EQ(report(), "denied ");
}

} // namespace
} // namespace vettle

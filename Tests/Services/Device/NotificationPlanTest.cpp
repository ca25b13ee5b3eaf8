#include "Services/Device/NotificationPlan.h"
#include "Services/Device/PushNotificationStaticData.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

constexpr ModelDuration kHour = std::chrono::milliseconds(1h);
constexpr ModelDuration kSecond = std::chrono::milliseconds(1s);

struct NotificationPlanTest : testing::Test {
    static constexpr EpochTime kNow{1'700'000'000'000};
    static constexpr ModelDuration kAhead = kHour * 240; // the phone's clock was once ten days fast

    NotificationPlanTest() {
        player.StartClock(kNow);
        player.GachaChests().lastGiftClaimTime = kNow;
    }
    // Returns all planned notifications except the inactivity reminders, with their delay in seconds.
    std::vector<std::string> Plan() {
        std::vector<std::string> plan;
        PlanNotifications(data, time, &player, tutorials, liveEvents, [&](const PlannedNotification& planned) {
            const auto wait = std::chrono::round<std::chrono::seconds>(planned.fireTime - clock.LocalNow());
            if (!planned.identifier.starts_with("inactivity_"))
                plan.push_back(planned.identifier + " " + std::to_string(wait.count()));
        });
        return plan;
    }

    Loop loop;
    SetClock clock{UtcTime((kNow - kAhead).ToChrono()), 2h};
    PlayerTime time{clock, kAhead};
    TestBackend backend;
    PlayerModel& player = backend.StartSession();
    TestTutorials tutorials;
    TestLiveEvents liveEvents;
    PushNotificationStaticData data;
};

TEST_F(NotificationPlanTest, PlansFreeChestsAndNewChapters) {
    backend.config->gachaChestsConfig->gachaChestFreePeriodHours = kHour;
    backend.config->gachaChestsConfig->gachaChestIsFreeDrop = true;
    liveEvents.nextChapter = kNow + kSecond * 600;
    EXPECT_THAT(Plan(), ElementsAre("gacha_chest_free_cooldown_is_over 3605", "day_by_day_chapter_unlock 605"));
    liveEvents.nextChapter = {};
    player.GachaChests().lastGiftClaimTime = kNow - kHour;
    EXPECT_THAT(Plan(), ElementsAre());
    tutorials.CompleteTutorial(TutorialType::Tutorial_Phase_7);
    EXPECT_THAT(Plan(), ElementsAre("gacha_chest_free_available 5"));
}

// If summer time begins during the night, the phone's clock shows 21 hours more after 20 hours.
TEST_F(NotificationPlanTest, ConsidersTheBeginningOfSummerTime) {
    struct SummerClock : SetClock {
        using SetClock::SetClock;
        std::chrono::seconds OffsetAt(UtcTime time) const override { return time < begins ? 1h : 2h; }
        UtcTime begins;
    } phone{UtcTime(kNow.ToChrono())};
    phone.begins = phone.UtcNow() + 5h;
    backend.config->gachaChestsConfig->gachaChestFreePeriodHours = kHour * 20;
    std::map<std::string, LocalTime> planned;
    PlanNotifications(data, PlayerTime(phone, {}), &player, tutorials, liveEvents,
                      [&](const PlannedNotification& each) { planned[each.identifier] = each.fireTime; });
    EXPECT_EQ(planned.at("gacha_chest_free_cooldown_is_over") - phone.LocalNow(), 21h + 5s);
}

TEST_F(NotificationPlanTest, PlansNothingAfterTheAccountIsDeleted) {
    player.deletionStatus = BackendDeletionStatus::ScheduledByUser;
    player.scheduledForDeletionAt = kNow + kHour * 24 * 7;
    liveEvents.nextChapter = kNow + kHour * 24 * 8;
    std::vector<std::string> planned;
    PlanNotifications(data, time, &player, tutorials, liveEvents,
                      [&](const PlannedNotification& each) { planned.push_back(each.identifier); });
    EXPECT_THAT(planned, ElementsAre("inactivity_1", "inactivity_3"));
}

TEST_F(NotificationPlanTest, PlansTheLevelsOfTheIdleIncome) {
    data.idleIncomePercentCharges = {{25, {}, {}}, {50, {}, {}}, {100, {}, {}}};
    backend.config->idleIncomeConfig->isFeatureActive = true;
    backend.config->idleIncomeConfig->limitDuration = kHour * 8;
    player.IdleIncome().lastClaimedTime = kNow - kHour * 3;
    EXPECT_THAT(Plan(), ElementsAre());
    player.IdleIncome().isUnlocked = true;
    EXPECT_THAT(Plan(),
                ElementsAre("idle_income_not_claimed 5", "idle_income_charge_50 3600", "idle_income_charge_100 18000"));
    // The first level is reached exactly now, so it is not planned for later.
    player.IdleIncome().lastClaimedTime = kNow - kHour * 2;
    EXPECT_THAT(Plan(),
                ElementsAre("idle_income_not_claimed 5", "idle_income_charge_50 7200", "idle_income_charge_100 21600"));
    player.IdleIncome().lastClaimedTime = kNow - kHour * 2 + kSecond * 2;
    EXPECT_EQ(Plan().front(), "idle_income_charge_25 5");
    data.idleIncomePercentCharges = {};
    EXPECT_THAT(Plan(), ElementsAre());
}

TEST_F(NotificationPlanTest, PlansTheDailyRewardsOfTheSubscription) {
    MonthlySubscriptionConfig config;
    config.durationDays = 30;
    config.rewardInterval = kHour * 24;
    player.MonthlySubscription().activeConfig = &config;
    player.MonthlySubscription().activationTime = kNow - kHour * 24;
    player.MonthlySubscription().claimedDayIndices = {0};
    const auto plan = Plan();
    ASSERT_EQ(plan.size(), 15u);
    EXPECT_EQ(plan[0], "monthly_subscription_unclaimed 5");
    EXPECT_EQ(plan[1], "monthly_subscription_unlock_1700086400000 86405");
    player.MonthlySubscription().claimedDayIndices = {0, 1};
    player.MonthlySubscription().activationTime = kNow - kHour * 24 * 28;
    EXPECT_THAT(Plan(),
                ElementsAre("monthly_subscription_unclaimed 5", "monthly_subscription_unlock_1700086400000 86405"));
}

TEST_F(NotificationPlanTest, PlansNewBundlesInTheSecretSection) {
    ShopSectionData section;
    section.section = "SecretSection";
    section.tabs = {ShopTab{"bundles", {}, {"Secret"}}};
    backend.config->shopSections.Add(section);
    for (const int hour : {0, 0, 12}) { // UTC; it is 22:13 now
        RecurringCalendarSchedule daily;
        daily.start.hour = hour;
        daily.duration.hours = 1;
        daily.recurrence = CalendarPeriod{0, 0, 1};
        ShopOfferGroupInfo group;
        group.groupId = "group" + std::to_string(backend.config->offerGroups.Values().size());
        group.placement = "Secret";
        group.activableParams.Renew().schedule = daily;
        backend.config->offerGroups.Add(group);
    }
    EXPECT_THAT(Plan(), ElementsAre());
    player.ProcessingPlant().isUnlocked = true;
    const auto plan = Plan();
    ASSERT_EQ(plan.size(), 4u);
    EXPECT_EQ(plan[0], "secret_section_window_1700006400000 6405"); // one notification for both groups
    EXPECT_EQ(plan[1], "secret_section_window_1700049600000 49605");
}

} // namespace
} // namespace vettle

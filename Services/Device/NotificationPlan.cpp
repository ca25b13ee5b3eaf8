#include "Services/Device/NotificationPlan.h"

#include "Services/Device/IdleIncomeReminders.h"
#include "Services/Device/NotificationChannels.h"
#include "Services/Device/PushNotificationStaticData.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Shop/FreeDrop.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"

namespace vettle {
namespace {

constexpr std::chrono::milliseconds kMinDelay(5000);
constexpr int kMaxMonthlySubscriptionNotifications = 14;
constexpr int kMaxSecretSectionNotifications = 4;
constexpr const char* kSecretSectionId = "SecretSection";

using Data = PushNotificationStaticData;

struct Planner {
    const Data& data;
    const PlayerTime& time;
    const std::function<void(const PlannedNotification&)>& schedule;
    const LocalTime end; // when the player's account is deleted
    const LocalTime now = time.phone.LocalNow();

    void Add(std::string identifier, const char* channel, LocalTime fireTime, const Data::Texts& titles,
             const Data::Texts& texts) const {
        if (fireTime < end)
            schedule({std::move(identifier), channel, fireTime, GetRandomElement(titles), GetRandomElement(texts)});
    }
};

struct InactivePeriod {
    int days;
    Data::Texts Data::* titles;
    Data::Texts Data::* texts;
};
constexpr std::array kInactivePeriods{
    InactivePeriod{1, &Data::inactiveOneDayTitles, &Data::inactiveOneDayDescription},
    InactivePeriod{3, &Data::inactiveThreeDayTitles, &Data::inactiveThreeDayDescription},
    InactivePeriod{7, &Data::inactiveSevenDayTitles, &Data::inactiveSevenDayDescription},
    InactivePeriod{14, &Data::inactiveFourteenDayTitles, &Data::inactiveFourteenDayDescription},
    InactivePeriod{21, &Data::inactiveTwentyOneDayTitles, &Data::inactiveTwentyOneDayDescription},
};

void AddInactivity(const Planner& plan) {
    for (const auto& [days, titles, texts] : kInactivePeriods)
        plan.Add(Format("inactivity_{0}", days), kInactivityChannel, plan.now + std::chrono::days(days),
                 plan.data.*titles, plan.data.*texts);
}

void AddFreeChest(const Planner& plan, const PlayerModel& player, const ITutorialService& tutorials) {
    const ModelDuration left = GetNextFreeDropTime(player, plan.time.Now());
    if (IsAvailableFreeDrop(&player, tutorials, plan.time.Now()))
        plan.Add("gacha_chest_free_available", kGachaChestChannel, plan.now + kMinDelay,
                 plan.data.freeOpenChestAvailableTitle, plan.data.freeOpenChestAvailableDescription);
    if (left > ModelDuration())
        plan.Add("gacha_chest_free_cooldown_is_over", kGachaChestChannel,
                 // Correct even if daylight saving time begins or ends before then.
                 plan.time.ToPhoneTime(plan.time.Now() + left) + kMinDelay, plan.data.freeOpenChestCooldownIsOverTitle,
                 plan.data.freeOpenChestCooldownIsOverDescription);
}

void AddDayByDayChapter(const Planner& plan, const ILiveEventsService& liveEvents) {
    if (const auto unlock = liveEvents.GetNextDayByDayChapterUnlockTime())
        plan.Add("day_by_day_chapter_unlock", kDayByDayChapterChannel, plan.time.ToPhoneTime(*unlock) + kMinDelay,
                 plan.data.newChapterUnlockedTitle, plan.data.newChapterUnlockedDescription);
}

void AddIdleIncome(const Planner& plan, const PlayerModel& player) {
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    if (!player.IdleIncome().isUnlocked || !config.isFeatureActive) return;
    const ModelDuration limit = config.limitDuration;
    const EpochTime end = player.IdleIncome().GetLimitEndTime(limit);
    if (IsNotClaimedNotificationAvailable(plan.data, plan.time.Now(), end, limit))
        plan.Add("idle_income_not_claimed", kMiscellaneousChannel, plan.now + kMinDelay,
                 {plan.data.idleIncomeNotClaimedTitle}, {plan.data.idleIncomeNotClaimedDescription});
    for (const auto& [time, charge] : GetNotificationSchedule(plan.data, plan.time.Now(), end, limit, kMinDelay))
        plan.Add(Format("idle_income_charge_{0}", charge->percentage), kMiscellaneousChannel,
                 plan.time.ToPhoneTime(time), {charge->title}, {charge->description});
}

void AddMonthlySubscription(const Planner& plan, const PlayerModel& player) {
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    const auto add = [&](std::string identifier, LocalTime time) {
        plan.Add(std::move(identifier), kMiscellaneousChannel, time, {plan.data.monthlySubscriptionDailyRewardTitle},
                 {plan.data.monthlySubscriptionDailyRewardDescription});
    };
    if (subscription.HasUnclaimedDailyReward(plan.time.Now()))
        add("monthly_subscription_unclaimed", plan.now + kMinDelay);
    for (const EpochTime unlock : subscription.GetUpcomingDailyRewardUnlockTimes(plan.time.Now()) |
                                      std::views::take(kMaxMonthlySubscriptionNotifications))
        add(Format("monthly_subscription_unlock_{0}", unlock.milliseconds), plan.time.ToPhoneTime(unlock) + kMinDelay);
}

bool HasPlacement(const ShopSectionData& section, const OfferPlacementId& placement) {
    return std::ranges::any_of(section.tabs, [&](const auto& tab) { return tab->placementIds.Contains(placement); });
}

// Returns the times when new bundles appear in the section.
std::set<EpochTime> GetWindowStarts(const Planner& plan, const PlayerModel& player, const ShopSectionData& section) {
    std::set<EpochTime> starts;
    const ModelDuration utcOffset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    for (const ShopOfferGroupInfo& group : player.Config().offerGroups) {
        if (!HasPlacement(section, group.placement) || !group.activableParams || !group.activableParams->schedule)
            continue;
        const ScheduleBase& schedule = *group.activableParams->schedule;
        EpochTime time = plan.time.Now();
        for (int i = 0; i < kMaxSecretSectionNotifications; ++i) {
            const auto next = schedule.NextAfter(time, utcOffset);
            if (!next) break;
            starts.insert(time = next->startsAt);
        }
    }
    return starts;
}

void AddSecretSection(const Planner& plan, const PlayerModel& player) {
    const ShopSectionData* section = player.Config().shopSections.Find(kSecretSectionId);
    if (!section || !player.ProcessingPlant().isUnlocked) return;
    for (const EpochTime start :
         GetWindowStarts(plan, player, *section) | std::views::take(kMaxSecretSectionNotifications))
        plan.Add(Format("secret_section_window_{0}", start.milliseconds), kMiscellaneousChannel,
                 plan.time.ToPhoneTime(start) + kMinDelay, {plan.data.secretSectionNewBundlesTitle},
                 {plan.data.secretSectionNewBundlesDescription});
}

} // namespace

void PlanNotifications(const PushNotificationStaticData& data, const PlayerTime& time, const PlayerModel* player,
                       const ITutorialService& tutorials, const ILiveEventsService& liveEvents,
                       const std::function<void(const PlannedNotification&)>& schedule) {
    const bool isLeaving = player && IsScheduledForDeletion(player->deletionStatus);
    const Planner plan{data, time, schedule,
                       isLeaving ? time.ToPhoneTime(player->scheduledForDeletionAt) : LocalTime::max()};
    AddInactivity(plan);
    if (!player) return;
    AddFreeChest(plan, *player, tutorials);
    AddDayByDayChapter(plan, liveEvents);
    AddIdleIncome(plan, *player);
    AddMonthlySubscription(plan, *player);
    AddSecretSection(plan, *player);
}

} // namespace vettle

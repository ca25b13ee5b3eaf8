#include "Services/Analytics/EventsInteractionTracker.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Analytics/EventValues.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/MatchmakingActions.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

struct EventsInteractionTracker::Report {
    std::string event;
    const char* status;
    std::string progress;
    int value = 0;
};

// If there is only one step, its status is "start".
static const char* StatusOf(bool isFirst, bool isLast = false) {
    return isFirst ? "start" : isLast ? "finish" : "progress";
}

template <class Message>
void EventsInteractionTracker::Listen(ProgressionEventHub& hub, std::optional<Report> (*describe)(const Message&)) {
    _subscriptions.push_back(hub.Listen<Message>([this, describe](const Message& message) {
        if (const std::optional<Report> report = describe(message)) Send(*report);
    }));
}

EventsInteractionTracker::EventsInteractionTracker(ProgressionEventHub& hub, ICustomAppStateManager& appState,
                                                   BackendClient& backend, AnalyticsSender& provider)
    : _backend(backend), _provider(provider) {
    appState.onSessionStarted.Add<&EventsInteractionTracker::TrySendUnsent>(*this);
    // The message is published within an action, and another action can't be executed there.
    _subscriptions.push_back(hub.Listen<TournamentJournalEntryAddedEventMessage>(
        [this](const TournamentJournalEntryAddedEventMessage&) { CallLater({}, [this] { TrySendUnsent(); }); }));
    using Described = std::optional<Report>;
    Listen<PlayerExperienceUpdatedMessage>(hub, [](const PlayerExperienceUpdatedMessage& message) -> Described {
        if (message.level <= message.previousLevel) return std::nullopt;
        return Report{"trophy_road", "progress", "trophy_road_reached", message.level};
    });
    Listen<TrophyRoadRewardConsumedMessage>(hub, [](const TrophyRoadRewardConsumedMessage& message) -> Described {
        return Report{"trophy_road", StatusOf(message.level == GameConfig::MinPlayerLevel), "trophy_road_claimed",
                      message.level};
    });
    Listen<FirstIAPBonusProgressionMessage>(hub, [](const FirstIAPBonusProgressionMessage& message) -> Described {
        return Report{"first_iap_bonus", StatusOf(message.isStart, message.isCompleted), "first_iap_bonus",
                      message.claimedStepIndex + 1};
    });
    Listen<DayByDayChapterProgressMessage>(hub, [](const DayByDayChapterProgressMessage& message) -> Described {
        if (!message.unlockedChapterIndex) return std::nullopt;
        const int chapter = *message.unlockedChapterIndex;
        return Report{"dbd_event", StatusOf(chapter == 0, chapter == message.chaptersCount - 1), "dbd_chapters",
                      chapter};
    });
    Listen<DayByDayMilestoneClaimedMessage>(hub, [](const DayByDayMilestoneClaimedMessage& message) -> Described {
        const int milestone = message.claimedMilestoneIndex;
        return Report{"dbd_event", StatusOf(milestone == 0, milestone + 1 == message.milestonesCount),
                      "dbd_milestone_claimed", milestone};
    });
    Listen<DayByDayMilestoneReachedMessage>(hub, [](const DayByDayMilestoneReachedMessage& message) -> Described {
        const int milestone = message.reachedMilestoneIndex;
        return Report{"dbd_event", StatusOf(milestone == 0, milestone + 1 == message.milestonesCount),
                      "dbd_milestone_reached", milestone};
    });
    Listen<IdleIncomeLevelUpdatedMessage>(hub, [](const IdleIncomeLevelUpdatedMessage& message) -> Described {
        return Report{"idle_income", StatusOf(!message.isProgress), "idle_income", message.level};
    });
    Listen<MonthlySubscriptionDayClaimedMessage>(
        hub, [](const MonthlySubscriptionDayClaimedMessage& message) -> Described {
            const int day = message.claimedDayIndex;
            return Report{"monthly_pass", StatusOf(day == 0, day + 1 == message.durationDays), "subscription_claimed",
                          day};
        });
    Listen<MonthlySubscriptionActivatedMessage>(hub, [](const MonthlySubscriptionActivatedMessage&) -> Described {
        return Report{"monthly_pass", "start", "subscription_reached"};
    });
    _subscriptions.push_back(
        hub.Listen<GrowthFundMilestonesClaimedMessage>([this](const GrowthFundMilestonesClaimedMessage& message) {
            for (int i = 0; i < message.milestoneIndexes.Size(); ++i) {
                const bool isLast = message.isCompleted && i + 1 == message.milestoneIndexes.Size();
                Send({"growth_fund_" + message.fundId.String(),
                      StatusOf(i + message.previouslyClaimedCount == 0, isLast), "growth_fund_claimed",
                      message.milestoneIndexes[i] + 1});
            }
        }));
}

void EventsInteractionTracker::Send(const Report& report) {
    EventValues values;
    values.Text("event_name", report.event);
    values.Text("progress_status", report.status);
    values.Text("progress_name", report.progress);
    values.Integer("progress_value", report.value);
    _provider.SendEvent("Events_interaction", std::move(values));
}

void EventsInteractionTracker::OnDailyStreakStarted() { Send({"pvp", "start", "pvp_daily_streak"}); }

void EventsInteractionTracker::OnDailyStreakUpdated() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    const TournamentDivisionClientState* const league = player ? player->TournamentState() : nullptr;
    if (!league || !league->dailyStreak) return;
    Send({"pvp", StatusOf(false, league->dailyStreak->IsClaimAvailable()), "pvp_daily_streak",
          league->dailyStreak->collectedPoints});
}

void EventsInteractionTracker::TrySendUnsent() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    const TournamentDivisionClientState* const league = player ? player->TournamentState() : nullptr;
    if (!league || !league->battleJournal) return;
    const EpochTime sent = league->battleJournal->lastAnalyticsSentTime;
    std::optional<EpochTime> newest; // the last battle in the journal, even if an earlier entry has a later time
    for (const auto& battle : league->battleJournal->journal) {
        if (battle->scoreDiff->lastActionAt <= sent) continue;
        OnDailyStreakUpdated();
        newest = battle->scoreDiff->lastActionAt;
    }
    if (newest)
        (void)_backend.ExecuteAction(Poly<PlayerActionRoot>(PlayerRefreshTournamentAnalyticsSentTimeAction(*newest)));
}

} // namespace vettle

#include "Services/Analytics/EventsInteractionTracker.h"
#include "Platform/Device/Analytics.h"
#include "Services/Events/ProgressionEventHub.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct EventsInteractionTest : testing::Test {
    EventsInteractionTest() { provider.Start("key"); }

    // Returns the reports since the last call, such as "trophy_road start trophy_road_claimed 1".
    std::vector<std::string> TakeReports() {
        std::vector<std::string> reports;
        for (const AnalyticsCall& call : std::exchange(provider.calls, {})) {
            if (call.name != "Events_interaction") continue;
            std::string text;
            for (const auto& [name, value] : call.values) {
                const auto* const word = std::get_if<std::string>(&value);
                text += (text.empty() ? "" : " ") + (word ? *word : std::to_string(std::get<std::int64_t>(value)));
            }
            reports.push_back(text);
        }
        return reports;
    }

    Loop loop;
    ProgressionEventHub hub;
    QuietAppState appState;
    TestBackend backend;
    AnalyticsSender provider;
    EventsInteractionTracker tracker{hub, appState, backend, provider};
};

TEST_F(EventsInteractionTest, ReportsStartProgressAndFinish) {
    hub.Publish(TrophyRoadRewardConsumedMessage{.level = 1, .rewards = {}});
    hub.Publish(PlayerExperienceUpdatedMessage{.previousLevel = 4, .level = 4, .experience = 7, .rewardSource = {}});
    hub.Publish(PlayerExperienceUpdatedMessage{.previousLevel = 4, .level = 5, .experience = 7, .rewardSource = {}});
    for (const auto& [chapter, count] : {std::pair(0, 1), std::pair(2, 5), std::pair(4, 5)})
        hub.Publish(
            DayByDayChapterProgressMessage{.eventIndex = {}, .unlockedChapterIndex = chapter, .chaptersCount = count});
    EXPECT_THAT(TakeReports(),
                testing::ElementsAre("trophy_road start trophy_road_claimed 1",
                                     "trophy_road progress trophy_road_reached 5", "dbd_event start dbd_chapters 0",
                                     "dbd_event progress dbd_chapters 2", "dbd_event finish dbd_chapters 4"));
    GrowthFundMilestonesClaimedMessage claimed;
    claimed.fundId = "small";
    claimed.milestoneIndexes = {0, 1, 2};
    claimed.isCompleted = true;
    hub.Publish(claimed);
    EXPECT_THAT(TakeReports(), testing::ElementsAre("growth_fund_small start growth_fund_claimed 1",
                                                    "growth_fund_small progress growth_fund_claimed 2",
                                                    "growth_fund_small finish growth_fund_claimed 3"));
}

TEST_F(EventsInteractionTest, ReportsEachLeagueBattleOnce) {
    TournamentDivisionClientState league;
    league.battleJournal.Renew().journalEntriesLimit = 5;
    league.dailyStreak.Renew().info.Renew().pointsToReward = 6;
    PlayerModel& player = backend.StartSession();
    player.playerSubClientStates[ClientSlot::TournamentLeague] = Poly<PlayerSubClientStateBase>(league);
    const auto fight = [&](std::int64_t time) {
        TournamentDivisionClientBattleJournalEntry entry;
        entry.scoreDiff.Renew().lastActionAt = EpochTime(time);
        player.TournamentState()->battleJournal->AddJournalEntry(entry);
    };
    fight(1000);
    fight(2000);
    for (const std::size_t expected : {2u, 0u}) { // now, and after a restart
        tracker.TrySendUnsent();
        EXPECT_EQ(TakeReports().size(), expected);
    }
    fight(3000);
    tracker.TrySendUnsent();
    EXPECT_EQ(TakeReports().size(), 1u);
}

} // namespace
} // namespace vettle

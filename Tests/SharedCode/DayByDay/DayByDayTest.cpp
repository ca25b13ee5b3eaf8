#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {

using namespace std::chrono_literals;

static const ModelGuid kEvent{3, 4};
static constexpr ModelDuration kDay(24h);

// Three chapters have a task for 150 points each. Milestones at 100, 200 and 300 points grant 1, 10 and 100 Vettle. The
// event lasts a week from the time when the player starts it.
struct DayByDayPlayer : TestPlayer {
    DayByDayPlayer() {
        DayByDayEventContent content;
        content.isNewbieEvent = true;
        content.userRelativeEventDuration = kDay * 7;
        for (int i = 0; i < 3; ++i) {
            DayByDayTaskSettings task;
            task.rewardPointsAmount = 150;
            task.taskTarget = 1;
            task.taskConfig = RuleOf(TaskType::WinNBattles).make();
            DayByDayChapter chapter;
            chapter.tasks.Add(task);
            content.chapters.Add(chapter);
        }
        for (const auto& [points, vettle] : {std::pair(100, 1), std::pair(200, 10), std::pair(300, 100)}) {
            DayByDayMilestoneConfig milestone;
            milestone.rewardAmountRequiredForClaim = points;
            milestone.rewards = {CurrencyReward(CurrenciesType::Vettle, vettle)};
            content.milestones.Add(milestone);
        }
        DayByDayEventModel event;
        event.id = kEvent;
        event.content = content;
        event.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(kEvent, event);
    }
    DayByDayEventModel& Event() { return *FindEvent<DayByDayEventModel>(kEvent); }
    void Begin() { EXPECT_EQ(Do(SetDayByDayEventStartedForUser(kEvent)), ActionResult::Success); }
    void TickAfter(ModelDuration time) {
        StartClock(Now() + time);
        Event().Tick(*this);
    }
};

TEST(DayByDay, UnlocksAChapterEachDayAfterThePlayersStart) {
    DayByDayPlayer player;
    player.TickAfter(kDay * 30);
    EXPECT_EQ(player.Event().unlockedChapters.Size(), 0);
    player.Begin();
    const auto& opened = player.Listen<DayByDayChapterProgressMessage>();
    player.TickAfter(ModelDuration(0));
    EXPECT_EQ(player.Event().unlockedChapters.Size(), 1);
    player.TickAfter(kDay * 2);
    ASSERT_EQ(opened.size(), 3u);
    EXPECT_EQ(opened[2].unlockedChapterIndex, 2);
}

TEST(DayByDay, GrantsEachMilestoneOnce) {
    DayByDayPlayer player;
    player.Begin();
    player.TickAfter(kDay);
    const auto claim = [&](int index) { return player.Do(DayByDayClaimMilestoneRewardsAction(kEvent, index)); };
    EXPECT_EQ(claim(1), ActionResult::NotEnoughResources);

    const auto& reached = player.Listen<DayByDayMilestoneReachedMessage>();
    player.PublishTaskUpdateData(BattleWon{}); // completes a task in each of two chapters
    EXPECT_EQ(player.Event().dayByDayXPAmount, 300);
    EXPECT_EQ(reached.size(), 3u);
    EXPECT_EQ(claim(1), ActionResult::Success);
    EXPECT_EQ(claim(1), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(claim(3), ActionResult::InvalidEventState);
    EXPECT_EQ(claim(-1), ActionResult::InvalidEventState);
    const auto& final = player.Listen<DayByDayFinalRewardsClaimedMessage>();
    EXPECT_EQ(player.Do(DayByDayEndEventWithClaimRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.Do(DayByDayEndEventWithClaimRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 111);
    EXPECT_EQ(final.at(0).rewards.Size(), 2);
    EXPECT_TRUE(final.at(1).rewards.IsEmpty());
}

TEST(DayByDay, ActiveTasksGrantTheirUpdatedPoints) {
    DayByDayPlayer player;
    player.Begin();
    player.TickAfter(ModelDuration(0));
    DayByDayEventContent content = *player.Event().EventContent();
    content.chapters[0]->tasks[0]->rewardPointsAmount = 40;
    player.Event().content = content;
    player.Event().OnParamsUpdated(player, {}, {});
    player.PublishTaskUpdateData(BattleWon{});
    EXPECT_EQ(player.Event().dayByDayXPAmount, 40);
}

TEST(DayByDay, KeepsReachedMilestonesAndUnlockedChapters) {
    DayByDayPlayer player;
    player.Begin();
    player.TickAfter(kDay);
    player.PublishTaskUpdateData(BattleWon{}); // 300 points
    DayByDayEventContent planned = *player.Event().EventContent();
    for (Owned<DayByDayMilestoneConfig>& milestone : planned.milestones) {
        milestone->rewardAmountRequiredForClaim *= 4;
        milestone->rewards = {CurrencyReward(CurrenciesType::Vettle, 5)};
    }
    planned.milestones.RemoveAt(2);
    planned.chapters = {planned.chapters[0]};
    player.Event().PreserveProgress(planned, player);
    player.UpdateEvent({kEvent, {}, planned, {}});
    EXPECT_TRUE(player.Event().unlockedChapters[1]->taskContainer->tasks[0]->IsCompleted());
    EXPECT_EQ(player.Do(DayByDayEndEventWithClaimRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 5 + 10 + 100);
}

TEST(DayByDay, EndsAWeekAfterThePlayersStart) {
    for (const bool hasPoints : {false, true}) {
        DayByDayPlayer player;
        player.Begin();
        player.TickAfter(kDay * 7);
        if (hasPoints) player.Event().dayByDayXPAmount = 1; // one point is enough for a review
        EXPECT_EQ(player.Event().userRelativeEventPhase, LiveOpsEventPhase::NormalActive);
        player.TickAfter(ModelDuration(1));
        EXPECT_EQ(player.Event().userRelativeEventPhase,
                  hasPoints ? LiveOpsEventPhase::Review : LiveOpsEventPhase::Concluded);
        EXPECT_EQ(player.LiveOpsProgress().newbieEventState,
                  hasPoints ? NewbieEventState::Started : NewbieEventState::Finished);
        const int points = player.Event().dayByDayXPAmount;
        player.PublishTaskUpdateData(BattleWon{}); // too late
        EXPECT_EQ(player.Event().dayByDayXPAmount, points);
        EXPECT_EQ(player.Event().IsRewardConsumePossible(), hasPoints) << "points would be lost";
        EXPECT_EQ(player.Do(DayByDayEndEventWithClaimRewardsAction(kEvent)), ActionResult::Success);
        EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 0) << "no milestone is reached";
    }
}

TEST(DayByDay, AddsPointsToTheActiveEventOnceTheClientHasAcceptedIt) {
    DayByDayPlayer player;
    DayByDayEventModel next = player.Event();
    player.Event().userRelativeEventPhase = LiveOpsEventPhase::Concluded;
    next.id = {7, 7};
    player.Events().Add(next.id, next);
    auto& running = *player.FindEvent<DayByDayEventModel>(next.id);
    TLEDayByDayXPRewardContainer points;
    points.tleDayByDayXpReward = TLEDayByDayXPReward(5, nullptr);
    points.Consume(player, {.source = "test"});
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vuvo), 5);
    running.eventLifecycle = EventToClientLifecycle::Accepted;
    points.Consume(player, {.source = "test"});
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vuvo), 5);
    EXPECT_EQ(running.dayByDayXPAmount, 5);
}

TEST(DayByDay, CheatClaimsAllMilestones) {
    DayByDayPlayer player;
    player.Event().dayByDayXPAmount = std::numeric_limits<int>::min(); // another cheat can cause this value
    const DayByDayClaimAllMilestoneRewardsCheatAction claim(nullptr);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(player.Do(claim), ActionResult::Success);
    EXPECT_EQ(player.Event().dayByDayXPAmount, 300);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 111);
}

// The event has run for two days when the player opens it. It ends for all players at the same time.
TEST(DayByDay, CalendarEventRunsForAllPlayersTogether) {
    DayByDayPlayer player;
    LiveOpsEventScheduleInfo schedule;
    schedule.phaseStartTimes[LiveOpsEventPhase::NormalActive] = player.Now();
    schedule.phaseStartTimes[LiveOpsEventPhase::Review] = player.Now() + kDay * 7;
    player.Event().schedule = schedule;
    DayByDayEventContent content = *player.Event().EventContent();
    content.isNewbieEvent = false;
    player.Event().content = content;
    player.TickAfter(kDay * 2);
    EXPECT_EQ(player.Event().unlockedChapters.Size(), 0);
    player.Begin();
    player.TickAfter(ModelDuration(0));
    EXPECT_EQ(player.Event().unlockedChapters.Size(), 3) << "no day is lost";
    EXPECT_EQ(player.LiveOpsProgress().newbieEventState, NewbieEventState::None);
    player.PublishTaskUpdateData(BattleWon{});
    EXPECT_EQ(player.Event().dayByDayXPAmount, 450);

    player.Event().phase = LiveOpsEventPhase::Review;
    EXPECT_TRUE(player.Event().HasRewardsToClaim());
    EXPECT_EQ(player.Do(DayByDayEndEventWithClaimRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_FALSE(player.Event().HasRewardsToClaim());
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 111);
}

TEST(DayByDay, ReportsErrorsOfItsContent) {
    DayByDayPlayer player;
    const auto hasError = [&](const std::function<void(DayByDayEventContent&)>& edit) {
        DayByDayEventContent week = *player.Event().EventContent();
        for (const int points : {400, 500}) {
            week.chapters.Add(*week.chapters[0]);
            week.milestones.Add(DayByDayMilestoneConfig{points, week.milestones[0]->rewards});
        }
        edit(week);
        ConfigValidationResult problems;
        week.Validate(problems, player.Config());
        return problems.ErrorCount() > 0;
    };
    EXPECT_FALSE(hasError([](auto&) {}));
    EXPECT_TRUE(hasError([](auto& week) { week.chapters.RemoveAt(0); }));
    EXPECT_TRUE(hasError([](auto& week) { week.chapters = std::vector(8, week.chapters[0]); }));
    EXPECT_TRUE(hasError([](auto& week) { week.chapters[2]->tasks.Clear(); }));
    EXPECT_TRUE(hasError([](auto& week) { week.milestones.RemoveAt(0); }));
    EXPECT_TRUE(hasError([](auto& week) { week.milestones[1]->rewards.Clear(); }));
    EXPECT_TRUE(
        hasError([](auto& week) { week.milestones[1]->rewards = std::vector(4, week.milestones[1]->rewards[0]); }));
    EXPECT_TRUE(hasError([](auto& week) { week.milestones[0]->rewardAmountRequiredForClaim = 0; }));
    EXPECT_TRUE(hasError([](auto& week) { week.milestones[1]->rewardAmountRequiredForClaim = 100; }));
    EXPECT_TRUE(hasError([](auto& week) { week.milestones[0]->rewards = {ModuleReward("head")}; }));
}

} // namespace vettle

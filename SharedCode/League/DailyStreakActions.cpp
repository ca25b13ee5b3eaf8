#include "SharedCode/League/DailyStreakActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

using PlatformResult::InvalidDivisionState;

static TournamentDailyStreak* FindStreak(PlayerModel& player) { // null if the player has no streak with rewards
    TournamentDivisionClientState* league = player.TournamentState();
    return league && league->dailyStreak && league->dailyStreak->rewardsData ? &*league->dailyStreak : nullptr;
}

static void UseRewardsOfThisSeason(PlayerModel& player, TournamentDailyStreak& streak) {
    const TournamentLeagueConfig* const league = player.TournamentState()->FindLeague(player.Config());
    if (league && league->rewardsInfo.IsResolved()) streak.rewardsData = league->rewardsInfo->dailyStreakRewards;
}

ActionOutcome ClaimTournamentDailyStreakRewardsAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDailyStreak* streak = FindStreak(player);
    if (!streak) return InvalidDivisionState;
    if (!streak->IsClaimAvailable()) return ActionResult::DailyStreakClaimUnAvailable;
    if (!commit) return ActionResult::Success;
    GrantRecorder grants;
    ConsumeAll(streak->rewardsData->rewards, player, {.source = "pvp_daily_streak"}, grants);
    if (streak->IsRewardOfLastSeason()) UseRewardsOfThisSeason(player, *streak);
    streak->HandleRewardClaimed();
    player.Publish(TournamentRewardsClaimedMessage{grants.rewards});
    player.Publish(TournamentDailyStreakUpdatedMessage{});
    return ActionResult::Success;
}

ActionOutcome PlayerStartTournamentDailyStreakProgression::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->dailyStreak) return InvalidDivisionState;
    if (commit) league->dailyStreak->StartProgression(player.Now());
    return ActionResult::Success;
}

ActionOutcome AddTournamentDailyStreakPointsCheatAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDailyStreak* streak = FindStreak(player);
    if (!streak) return InvalidDivisionState;
    if (!commit) return ActionResult::Success;
    streak->CollectPoints(pointsCount);
    player.Publish(TournamentDailyStreakUpdatedMessage{});
    return ActionResult::Success;
}

ActionOutcome ResetTournamentDailyStreakCheatAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDailyStreak* streak = FindStreak(player);
    if (!streak) return InvalidDivisionState;
    if (!commit) return ActionResult::Success;
    streak->ResetStreak(player.Now());
    if (previousRewardAvailable) streak->CollectPoints(streak->info->pointsToReward);
    streak->ResetStreak(player.Now());
    player.Publish(TournamentDailyStreakUpdatedMessage{});
    return ActionResult::Success;
}

void ClaimTournamentDailyStreakRewardsAction::Describe(Record<ClaimTournamentDailyStreakRewardsAction>& record) {
    record.Code(524);
}

void PlayerStartTournamentDailyStreakProgression::Describe(
    Record<PlayerStartTournamentDailyStreakProgression>& record) {
    record.Code(530);
}

void AddTournamentDailyStreakPointsCheatAction::Describe(Record<AddTournamentDailyStreakPointsCheatAction>& record) {
    record.Code(525);
    record.Member(1, "_pointsCount", &AddTournamentDailyStreakPointsCheatAction::pointsCount);
}

void ResetTournamentDailyStreakCheatAction::Describe(Record<ResetTournamentDailyStreakCheatAction>& record) {
    record.Code(526);
    record.Member(1, "_previousRewardAvailable", &ResetTournamentDailyStreakCheatAction::previousRewardAvailable);
}

} // namespace vettle

#include "ContentCheck/Rules/LeagueMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {
namespace {

void CheckRanks(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
        for (int i = 1; i < league.ranksInfo.Size(); ++i)
            if (const int last = league.ranksInfo[i - 1]->powerRange->max;
                league.ranksInfo[i]->powerRange->min != std::int64_t{last} + 1)
                mistakes.Add("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                             Format("rank {0} must begin directly above the power {1}", i + 1, last));
}

// A better place should bring at least as much of each currency.
void CompareWithNextPlace(const TournamentLeagueRewardsInfo& rewards, Mistakes& mistakes) {
    const auto& places = rewards.placementRewards;
    for (int i = 1; i < places.Size(); ++i) {
        if (!places[i - 1] || !places[i] || !places[i - 1]->range || !places[i]->range) continue;
        for (const Poly<PlayerReward>& each : places[i]->rewards)
            for (const Poly<PlayerReward>& better : places[i - 1]->rewards)
                if (const auto *less = better.As<CurrencyReward>(), *more = each.As<CurrencyReward>();
                    less && more && less->type == more->type && less->amount < more->amount)
                    mistakes.Note("TournamentLeagueRewards", rewards.rewardsId.AsText(),
                                  Format("place {0} brings {1} {2}, but place {3} brings {4}",
                                         places[i - 1]->range->max, less->amount, less->type, places[i]->range->min,
                                         more->amount),
                                  "PlacementRewards[].Rewards");
    }
}

// A gap would leave a place without a reward, an overlap would give it the reward of another one.
void CheckPlacementRewards(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TournamentLeagueRewardsInfo& rewards : config.tournamentLeagueRewards) {
        CompareWithNextPlace(rewards, mistakes);
        int next = 1;
        for (const auto& placement : rewards.placementRewards) {
            if (!placement || !placement->range) continue;
            const NumericRange<int>& range = *placement->range;
            if (range.min != next)
                mistakes.Add("TournamentLeagueRewards", rewards.rewardsId.AsText(),
                             Format("the next place must be {0}, not {1}", next, range.min), "PlacementRewards[].Range",
                             std::to_string(range.min));
            next = range.max + 1;
        }
        int last = 0;
        for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
            for (const auto& rank : league.ranksInfo)
                if (league.rewardsInfo.Get() == &rewards) last = std::max(last, rank->divisionSize);
        if (next <= last)
            mistakes.Note("TournamentLeagueRewards", rewards.rewardsId.AsText(),
                          Format("players below place {0} get nothing", next - 1), "PlacementRewards[].Range");
    }
}

// Few players would reach more points than all free fights bring.
void CheckDailyReward(const TournamentLeagueConfig& league, Mistakes& mistakes) {
    if (!league.rewardsInfo.IsResolved() || !league.rewardsInfo->dailyStreakRewards || !league.dailyStreakInfo ||
        !league.battleInfo || league.battleInfo->freeBattlesInterval <= ModelDuration())
        return;
    const double refills =
        league.dailyStreakInfo->resetInterval.ToSeconds() / league.battleInfo->freeBattlesInterval.ToSeconds();
    const int maxPoints = static_cast<int>(refills * league.battleInfo->freeBattlesAmount *
                                           league.rewardsInfo->dailyStreakRewards->pointsPerWin);
    if (league.dailyStreakInfo->pointsToReward > maxPoints)
        mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                      Format("the daily reward needs {0} points, but all free fights give {1}",
                             league.dailyStreakInfo->pointsToReward, maxPoints),
                      "DailyStreakInfo.PointsToReward");
}

// Unclaimed rewards should never expire in practice, so both times should exceed ten years.
void CheckUnclaimedRewards(const GlobalOptions& options, Mistakes& mistakes) {
    constexpr ModelDuration kTenYears(std::chrono::days(3650)), kDay(std::chrono::days(1));
    for (const auto& [option, time] :
         {std::pair("TournamentPlayerHistoryLifetime", options.tournamentPlayerHistoryLifetime),
          std::pair("TournamentClaimOldRewardsTimeLimit", options.tournamentClaimOldRewardsTimeLimit)})
        if (time < kTenYears)
            mistakes.Note("GlobalOptions", option,
                          Format("players lose unclaimed rewards {0} days after the end of a league",
                                 time.milliseconds / kDay.milliseconds));
}

} // namespace

void FindLeagueMistakes(const SharedGameConfig& config, Mistakes& mistakes) {
    CheckRanks(config, mistakes);
    CheckPlacementRewards(config, mistakes);
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs) {
        CheckDailyReward(league, mistakes);
        if (league.battleInfo && league.battleInfo->battlePrice && league.battleInfo->battlePrice->amount < 1)
            mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                          "each fight is free, so the number of free fights has no effect", "BattleInfo.BattlePrice");
        if (league.scoringInfo && league.scoringInfo->scoreForLose > 0)
            mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                          "players also get points for a defeat", "ScoringInfo.ScoreForLose");
        if (&league != &config.tournamentLeagueConfigs.Values().front())
            mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                          "no player joins this league: new players join the first one of the table, and all others "
                          "stay in theirs");
    }
    CheckUnclaimedRewards(*config.globalOptions, mistakes);
}

} // namespace vettle

#include "ContentCheck/Rules/LeagueMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/LeagueConfigs.h"

namespace vettle {
namespace {

void CheckRanks(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
        for (int i = 1; i < league.ranksInfo.Size(); ++i)
            if (const int last = league.ranksInfo[i - 1]->powerRange->max;
                league.ranksInfo[i]->powerRange->min != std::int64_t{last} + 1)
                mistakes.Add("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                             Format("rank {0} begins elsewhere than behind a power of {1}", i + 1, last));
}

// Somebody would get nothing for his place, or be paid for another one.
void CheckPlaces(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TournamentLeagueRewardsInfo& rewards : config.tournamentLeagueRewards) {
        int next = 1;
        for (const auto& placement : rewards.placementRewards) {
            if (!placement || !placement->range) continue;
            const NumericRange<int>& range = *placement->range;
            if (range.min != next)
                mistakes.Add("TournamentLeagueRewards", rewards.rewardsId.AsText(),
                             Format("place {0} follows, not {1}", next, range.min), "PlacementRewards[].Range",
                             std::to_string(range.min));
            next = range.max + 1;
        }
        int last = 0;
        for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
            for (const auto& rank : league.ranksInfo)
                if (league.rewardsInfo.Get() == &rewards) last = std::max(last, rank->divisionSize);
        if (next <= last)
            mistakes.Note("TournamentLeagueRewards", rewards.rewardsId.AsText(),
                          Format("who ends behind place {0} gets nothing", next - 1), "PlacementRewards[].Range");
    }
}

// With more points than all free fights bring, hardly anybody gets it.
void CheckDailyReward(const TournamentLeagueConfig& league, Mistakes& mistakes) {
    if (!league.rewardsInfo.IsResolved() || !league.rewardsInfo->dailyStreakRewards || !league.dailyStreakInfo ||
        !league.battleInfo || league.battleInfo->freeBattlesInterval <= ModelDuration())
        return;
    const double refills =
        league.dailyStreakInfo->resetInterval.ToSeconds() / league.battleInfo->freeBattlesInterval.ToSeconds();
    const int most = static_cast<int>(refills * league.battleInfo->freeBattlesAmount *
                                      league.rewardsInfo->dailyStreakRewards->pointsPerWin);
    if (league.dailyStreakInfo->pointsToReward > most)
        mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                      Format("the daily reward asks for {0} points, and all free fights bring {1}",
                             league.dailyStreakInfo->pointsToReward, most),
                      "DailyStreakInfo.PointsToReward");
}

// Today they wait for ever.
void CheckUnclaimedRewards(const GlobalOptions& options, Mistakes& mistakes) {
    constexpr ModelDuration kTenYears(std::chrono::days(3650)), kDay(std::chrono::days(1));
    for (const auto& [option, time] :
         {std::pair("TournamentPlayerHistoryLifetime", options.tournamentPlayerHistoryLifetime),
          std::pair("TournamentClaimOldRewardsTimeLimit", options.tournamentClaimOldRewardsTimeLimit)})
        if (time < kTenYears)
            mistakes.Note("GlobalOptions", option,
                          Format("who hasn't claimed his rewards of a league loses them {0} days after its end",
                                 time.milliseconds / kDay.milliseconds));
}

} // namespace

void FindLeagueMistakes(const SharedGameConfig& config, Mistakes& mistakes) {
    CheckRanks(config, mistakes);
    CheckPlaces(config, mistakes);
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs) {
        CheckDailyReward(league, mistakes);
        if (&league != &config.tournamentLeagueConfigs.Values().front())
            mistakes.Note("TournamentLeagueConfigs", Text(std::to_string(league.configId)),
                          "nobody joins it: newcomers join the first of the table, and all others stay in theirs");
    }
    CheckUnclaimedRewards(config.globalOptions, mistakes);
}

} // namespace vettle

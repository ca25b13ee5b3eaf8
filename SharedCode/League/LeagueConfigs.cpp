#include "SharedCode/League/LeagueConfigs.h"

#include "Platform/Model/Schedule.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void TournamentLeagueDailyStreakRewards::Describe(Record<TournamentLeagueDailyStreakRewards>& record) {
    record.Member(1, "PointsPerLose", &TournamentLeagueDailyStreakRewards::pointsPerLose);
    record.Member(2, "PointsPerWin", &TournamentLeagueDailyStreakRewards::pointsPerWin);
    record.Member(3, "Rewards", &TournamentLeagueDailyStreakRewards::rewards);
}

void TournamentLeaguePlacementRewardsInfo::Describe(Record<TournamentLeaguePlacementRewardsInfo>& record) {
    record.Member(1, "Range", &TournamentLeaguePlacementRewardsInfo::range);
    record.Member(2, "Rewards", &TournamentLeaguePlacementRewardsInfo::rewards);
}

void TournamentLeagueRewardsInfo::Describe(Record<TournamentLeagueRewardsInfo>& record) {
    record.Member(1, "RewardsId", &TournamentLeagueRewardsInfo::rewardsId);
    record.Member(2, "SeasonRewards", &TournamentLeagueRewardsInfo::seasonRewards);
    record.Member(3, "WinBattleRewards", &TournamentLeagueRewardsInfo::winBattleRewards);
    record.Member(4, "LoseBattleRewards", &TournamentLeagueRewardsInfo::loseBattleRewards);
    record.Member(5, "PlacementRewards", &TournamentLeagueRewardsInfo::placementRewards);
    record.Member(7, "DailyStreakRewards", &TournamentLeagueRewardsInfo::dailyStreakRewards);
    record.Key(&TournamentLeagueRewardsInfo::rewardsId);
}

void TournamentLeagueMatchmakingInfo::Describe(Record<TournamentLeagueMatchmakingInfo>& record) {
    record.Member(1, "EnemiesAmount", &TournamentLeagueMatchmakingInfo::enemiesAmount);
    record.Member(2, "ExcludeHistoryAmount", &TournamentLeagueMatchmakingInfo::excludeHistoryAmount);
    record.Member(3, "FreeRefreshesAmount", &TournamentLeagueMatchmakingInfo::freeRefreshesAmount);
    record.Member(4, "FreeRefreshesInterval", &TournamentLeagueMatchmakingInfo::freeRefreshesInterval);
    record.Member(5, "RefreshPrice", &TournamentLeagueMatchmakingInfo::refreshPrice);
}

void TournamentLeagueBattleInfo::Describe(Record<TournamentLeagueBattleInfo>& record) {
    record.Member(1, "FreeBattlesAmount", &TournamentLeagueBattleInfo::freeBattlesAmount);
    record.Member(2, "FreeBattlesInterval", &TournamentLeagueBattleInfo::freeBattlesInterval);
    record.Member(3, "BattlePrice", &TournamentLeagueBattleInfo::battlePrice);
}

void TournamentLeagueDailyStreakInfo::Describe(Record<TournamentLeagueDailyStreakInfo>& record) {
    record.Member(1, "ResetInterval", &TournamentLeagueDailyStreakInfo::resetInterval);
    record.Member(2, "PointsToReward", &TournamentLeagueDailyStreakInfo::pointsToReward);
    record.Member(3, "EndingSoonTimePercent", &TournamentLeagueDailyStreakInfo::endingSoonTimePercent);
}

void TournamentLeagueScoringInfo::Describe(Record<TournamentLeagueScoringInfo>& record) {
    record.Member(1, "ScoreForWin", &TournamentLeagueScoringInfo::scoreForWin);
    record.Member(2, "ScoreForLose", &TournamentLeagueScoringInfo::scoreForLose);
    record.Member(3, "StartingScore", &TournamentLeagueScoringInfo::startingScore);
    record.Member(4, "BotsStartingScore", &TournamentLeagueScoringInfo::botsStartingScore);
}

void TournamentLeagueBattleJournalInfo::Describe(Record<TournamentLeagueBattleJournalInfo>& record) {
    record.Member(1, "JournalLimits", &TournamentLeagueBattleJournalInfo::journalLimits);
}

void TournamentLeagueRankInfo::Describe(Record<TournamentLeagueRankInfo>& record) {
    record.Member(1, "PowerRange", &TournamentLeagueRankInfo::powerRange);
    record.Member(2, "DivisionSize", &TournamentLeagueRankInfo::divisionSize);
    record.Member(3, "PlaceholderParticipants", &TournamentLeagueRankInfo::placeholderParticipants);
}

void TournamentLeagueConfig::Describe(Record<TournamentLeagueConfig>& record) {
    record.Member(1, "ConfigId", &TournamentLeagueConfig::configId);
    record.Member(2, "Schedule", &TournamentLeagueConfig::schedule);
    record.Member(3, "RanksInfo", &TournamentLeagueConfig::ranksInfo);
    record.Member(4, "MatchmakingInfo", &TournamentLeagueConfig::matchmakingInfo);
    record.Member(5, "ScoringInfo", &TournamentLeagueConfig::scoringInfo);
    record.Member(6, "BattleJournalInfo", &TournamentLeagueConfig::battleJournalInfo);
    record.Member(7, "BattleInfo", &TournamentLeagueConfig::battleInfo);
    record.Member(8, "RewardsInfo", &TournamentLeagueConfig::rewardsInfo);
    record.Member(9, "DailyStreakInfo", &TournamentLeagueConfig::dailyStreakInfo);
    record.Key(&TournamentLeagueConfig::configId);
}

} // namespace vettle

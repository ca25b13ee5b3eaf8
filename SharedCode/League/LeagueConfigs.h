#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix32.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Config/NumericRange.h"

namespace vettle {

struct PlayerReward;
struct ScheduleBase;
struct SoftCurrencyPrice;

struct TournamentLeagueDailyStreakRewards {
    int pointsPerLose = 0;
    int pointsPerWin = 0;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<TournamentLeagueDailyStreakRewards>& record);
};

struct TournamentLeaguePlacementRewardsInfo {
    Owned<NumericRange<int>> range;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<TournamentLeaguePlacementRewardsInfo>& record);
};

struct TournamentLeagueRewardsInfo {
    TournamentLeagueRewardsId rewardsId;
    List<Poly<PlayerReward>> seasonRewards;
    List<Poly<PlayerReward>> winBattleRewards;
    List<Poly<PlayerReward>> loseBattleRewards;
    List<Owned<TournamentLeaguePlacementRewardsInfo>> placementRewards;
    Owned<TournamentLeagueDailyStreakRewards> dailyStreakRewards;

    static void Describe(Record<TournamentLeagueRewardsInfo>& record);
};

struct TournamentLeagueMatchmakingInfo {
    int enemiesAmount = 0;
    int excludeHistoryAmount = 0;
    int freeRefreshesAmount = 0;
    ModelDuration freeRefreshesInterval;
    Owned<SoftCurrencyPrice> refreshPrice;

    static void Describe(Record<TournamentLeagueMatchmakingInfo>& record);
};

struct TournamentLeagueBattleInfo {
    int freeBattlesAmount = 0;
    ModelDuration freeBattlesInterval;
    Owned<SoftCurrencyPrice> battlePrice;

    static void Describe(Record<TournamentLeagueBattleInfo>& record);
};

struct TournamentLeagueDailyStreakInfo {
    ModelDuration resetInterval;
    int pointsToReward = 0;
    Fix32 endingSoonTimePercent;

    static void Describe(Record<TournamentLeagueDailyStreakInfo>& record);
};

struct TournamentLeagueScoringInfo {
    int scoreForWin = 0;
    int scoreForLose = 0;
    int startingScore = 0;
    Owned<NumericRange<int>> botsStartingScore;

    static void Describe(Record<TournamentLeagueScoringInfo>& record);
};

struct TournamentLeagueBattleJournalInfo {
    int journalLimits = 0;

    static void Describe(Record<TournamentLeagueBattleJournalInfo>& record);
};

struct TournamentLeagueRankInfo {
    Owned<NumericRange<int>> powerRange;
    int divisionSize = 0;
    int placeholderParticipants = 0;

    static void Describe(Record<TournamentLeagueRankInfo>& record);
};

struct TournamentLeagueConfig {
    int configId = 0;
    Poly<ScheduleBase> schedule;
    List<Owned<TournamentLeagueRankInfo>> ranksInfo;
    Owned<TournamentLeagueMatchmakingInfo> matchmakingInfo;
    Owned<TournamentLeagueScoringInfo> scoringInfo;
    Owned<TournamentLeagueBattleJournalInfo> battleJournalInfo;
    Owned<TournamentLeagueBattleInfo> battleInfo;
    ConfigRef<TournamentLeagueRewardsInfo> rewardsInfo;
    Owned<TournamentLeagueDailyStreakInfo> dailyStreakInfo;

    static void Describe(Record<TournamentLeagueConfig>& record);
};

} // namespace vettle

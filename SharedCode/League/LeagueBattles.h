#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerFullSquadData;
struct PlayerReward;
struct TournamentLeagueScoringInfo;

VETTLE_NAMED_ENUM(TournamentBattleState, "TournamentDivisionClientActiveBattleState.TournamentBattleState", None = 0,
                  PreBattle, Started, Finished);

struct TournamentBattlePossibleRewards {
    List<Poly<PlayerReward>> winRewards;
    List<Poly<PlayerReward>> loseRewards;
    Owned<TournamentLeagueScoringInfo> scoringInfo;
    int streakPointsPerLose = 0;
    int streakPointsPerWin = 0;

    const List<Poly<PlayerReward>>& GetRewards(bool isWinner) const { return isWinner ? winRewards : loseRewards; }
    int GetLeagueScorePoints(bool isWinner) const; // 0 without scoring info
    int GetDailyStreakPoints(bool isWinner) const { return isWinner ? streakPointsPerWin : streakPointsPerLose; }

    static void Describe(Record<TournamentBattlePossibleRewards>& record);
};

struct TournamentBattleResult {
    List<Poly<PlayerReward>> metaRewards;
    int dailyStreakPoints = 0;
    int leagueScorePoints = 0;
    bool isPlayerWinner = false;

    static void Describe(Record<TournamentBattleResult>& record);
};

struct TournamentDivisionClientActiveBattleState {
    TournamentBattleState battleState{};
    EpochTime changeStateTime;
    Owned<PlayerFullSquadData> enemyFullSquadData; // null after the battle
    int enemyParticipantId = 0;
    Owned<TournamentBattlePossibleRewards> possibleRewards;
    Owned<TournamentBattleResult> result; // of the last battle; null once the next one is prepared

    void ChangeState(TournamentBattleState state, EpochTime now) { battleState = state, changeStateTime = now; }
    void SetPreBattle(int enemy, Owned<PlayerFullSquadData> squad, EpochTime now,
                      Owned<TournamentBattlePossibleRewards> rewards);
    void SetFinished(EpochTime now, TournamentBattleResult outcome);

    static void Describe(Record<TournamentDivisionClientActiveBattleState>& record);
};

struct TournamentLeagueBattleResultInfo {
    int enemyParticipantIndex = 0;
    bool isPlayerWinner = false;

    static void Describe(Record<TournamentLeagueBattleResultInfo>& record);
};

} // namespace vettle

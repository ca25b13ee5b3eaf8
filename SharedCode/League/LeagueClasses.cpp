#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/DivisionActions.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/MatchmakingActions.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

ClassesOfFeature LeagueClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<TournamentDivisionClientState>(),
        Coded<TournamentPlayerDivisionHistoryEntry>(),
        Coded<TournamentDivisionModel>(),
        Coded<TournamentDivisionParticipantState>(),
        Coded<TournamentDivisionParticipantAvatar>(),
        Coded<TournamentDivisionScore>(),
        Coded<TournamentDivisionPlayerRewards>(),
        Coded<TournamentDivisionUpdateBattlersContributionAction>(),
        Coded<TournamentDivisionAddPlaceholderParticipantAction>(),
        Coded<TournamentDivisionSetUpExpandedParamsAction>(),
        Coded<PlayerInitTournamentLeagueClientStateAction>(),
        Coded<SetTournamentDefenceSquadAction>(),
        Coded<PlayerSetIsTournamentInfoShown>(),
        Coded<ClaimTournamentUnlockRewardAction>(),
        Coded<PlayerRefreshTournamentMatchmakingEnemiesAction>(),
        Coded<PlayerApplyTournamentBattleAttackerResultsAction>(),
        Coded<PlayerApplyTournamentBattleDefenderResultsAction>(),
        Coded<PlayerRefreshTournamentBattleJournalVisitTimeAction>(),
        Coded<PlayerRefreshTournamentAnalyticsSentTimeAction>(),
        Coded<ClaimTournamentDailyStreakRewardsAction>(),
        Coded<PlayerStartTournamentDailyStreakProgression>(),
        Coded<AddTournamentDailyStreakPointsCheatAction>(),
        Coded<ResetTournamentDailyStreakCheatAction>(),
        Coded<TournamentLeaguePrepareBattleAction>(),
        Coded<TournamentLeagueStartBattleAction>(),
        Coded<TournamentLeagueSkipBattleAction>(),
        Coded<TournamentLeagueBattleFinishedAction>(),
        Coded<TournamentLeagueBattleFinishedServerAction>(),
        Coded<PlayerJoinTournamentLeagueRequest>(),
        Coded<PlayerJoinTournamentLeagueDebugRequest>(),
        Coded<PlayerJoinTournamentLeagueResponse>(),
        Coded<PlayerRefreshTournamentLeagueEnemiesRequest>(),
        Coded<PlayerTournamentLeaguePrepareBattleRequest>(),
        Coded<PlayerUpdateTournamentLeagueAvatarRequest>(),
        Coded<TournamentDivisionRewardReadyMessage>(),
    };
    return kClasses;
}

} // namespace vettle

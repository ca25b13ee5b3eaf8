#pragma once

#include "Platform/Model/BackendMessage.h"
#include "Platform/Model/Division.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(LeagueJoinRefuseReason, UnknownReason = 0, LeagueNotEnabled, LeagueNotStarted, SeasonMigrationInProgress,
            RequirementsNotMet, AlreadyInLeague);

struct PlayerJoinTournamentLeagueRequest : BackendMessage {
    static void Describe(Record<PlayerJoinTournamentLeagueRequest>& record);
};

struct PlayerJoinTournamentLeagueDebugRequest : BackendMessage {
    int power = 0;

    static void Describe(Record<PlayerJoinTournamentLeagueDebugRequest>& record);
};

struct PlayerJoinTournamentLeagueResponse : BackendMessage {
    bool success = false;
    LeagueJoinRefuseReason refuseReason{};
    LeagueDivisionIndex joinedDivision;

    static void Describe(Record<PlayerJoinTournamentLeagueResponse>& record);
};

struct PlayerRefreshTournamentLeagueEnemiesRequest : BackendMessage {
    static void Describe(Record<PlayerRefreshTournamentLeagueEnemiesRequest>& record);
};

struct PlayerTournamentLeaguePrepareBattleRequest : BackendMessage {
    int enemyParticipantId = 0;

    static void Describe(Record<PlayerTournamentLeaguePrepareBattleRequest>& record);
};

struct PlayerUpdateTournamentLeagueAvatarRequest : BackendMessage {
    static void Describe(Record<PlayerUpdateTournamentLeagueAvatarRequest>& record);
};

struct TournamentDivisionRewardReadyMessage : BackendMessage {
    static void Describe(Record<TournamentDivisionRewardReadyMessage>& record);
};

} // namespace vettle

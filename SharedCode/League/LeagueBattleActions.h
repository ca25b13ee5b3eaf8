// A battle against the defence squad of another participant. The server prepares it. Then the player fights it or skips
// it. The power of both squads decides a skipped battle.
#pragma once

#include "SharedCode/Config/Ids.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct TournamentPrepareBattleDoneEventMessage {
    bool isSuccess = false; // false if there is no opponent
};

struct TournamentLeaguePrepareBattleAction final : PlayerUnsynchronizedServerAction {
    int enemyParticipantId = 0;
    Owned<PlayerFullSquadData> enemyDefenceSquad; // null if the server could not prepare the battle
    Owned<TournamentBattlePossibleRewards> rewards;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    void OnRefused(PlayerModelBase& player) const override;
    static void Describe(Record<TournamentLeaguePrepareBattleAction>& record);
};

struct TournamentLeagueStartBattleAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TournamentLeagueStartBattleAction>& record);
};

struct TournamentLeagueSkipBattleAction final : PlayerAction {
    List<ModuleTemplateId> userRobotsSkeletons;

    TournamentLeagueSkipBattleAction() = default;
    explicit TournamentLeagueSkipBattleAction(List<ModuleTemplateId> skeletons)
        : userRobotsSkeletons(std::move(skeletons)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TournamentLeagueSkipBattleAction>& record);
};

struct TournamentLeagueBattleFinishedAction final : PlayerAction {
    bool isPlayerWinner = false;

    TournamentLeagueBattleFinishedAction() = default;
    explicit TournamentLeagueBattleFinishedAction(bool isPlayerWinner) : isPlayerWinner(isPlayerWinner) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TournamentLeagueBattleFinishedAction>& record);
};

// Ends a battle that the client has left open.
struct TournamentLeagueBattleFinishedServerAction final : PlayerSynchronizedServerAction {
    bool isPlayerWinner = false;

    TournamentLeagueBattleFinishedServerAction() = default;
    explicit TournamentLeagueBattleFinishedServerAction(bool isPlayerWinner) : isPlayerWinner(isPlayerWinner) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TournamentLeagueBattleFinishedServerAction>& record);
};

} // namespace vettle

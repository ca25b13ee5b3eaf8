// An attack on the defenders of another participant. The server prepares it; then the player starts and fights it, or
// skips it and lets the squads' power decide.
#pragma once

#include "SharedCode/Config/Ids.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct TournamentPrepareBattleDoneEventMessage {
    bool isSuccess = false; // there is an opponent
};

struct TournamentLeaguePrepareBattleAction final : PlayerUnsynchronizedServerAction {
    int enemyParticipantId = 0;
    Owned<PlayerFullSquadData> enemyDefenceSquad; // null if it could not be prepared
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

// The server ends a battle that the client has left open.
struct TournamentLeagueBattleFinishedServerAction final : PlayerSynchronizedServerAction {
    bool isPlayerWinner = false;

    TournamentLeagueBattleFinishedServerAction() = default;
    explicit TournamentLeagueBattleFinishedServerAction(bool isPlayerWinner) : isPlayerWinner(isPlayerWinner) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TournamentLeagueBattleFinishedServerAction>& record);
};

} // namespace vettle

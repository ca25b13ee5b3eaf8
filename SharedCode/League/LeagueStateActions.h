// Actions that change the player's own data in the league.
#pragma once

#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerInitTournamentLeagueClientStateAction final : PlayerSynchronizedServerAction {
    Owned<TournamentDivisionClientStateInitParams> initParams;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerInitTournamentLeagueClientStateAction>& record);
};

struct SetTournamentDefenceSquadAction final : PlayerAction {
    List<Text> robots;

    SetTournamentDefenceSquadAction() = default;
    explicit SetTournamentDefenceSquadAction(List<Text> robots) : robots(std::move(robots)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetTournamentDefenceSquadAction>& record);
};

struct PlayerSetIsTournamentInfoShown final : PlayerAction {
    bool isShown = false;

    PlayerSetIsTournamentInfoShown() = default;
    explicit PlayerSetIsTournamentInfoShown(bool isShown) : isShown(isShown) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerSetIsTournamentInfoShown>& record);
};

struct ClaimTournamentUnlockRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimTournamentUnlockRewardAction>& record);
};

} // namespace vettle

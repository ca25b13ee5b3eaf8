// Actions by which the server changes a division for all of its participants.
#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"

namespace vettle {

struct BotSquadConfig;
struct TournamentLeagueRewardsInfo;

// A battle has changed the cups of both participants. The contributions are their new totals.
struct TournamentDivisionUpdateBattlersContributionAction final : BackendDivisionAction {
    int attackerParticipantIndex = 0;
    int defenderParticipantIndex = 0;
    Poly<BackendDivisionContribution> attackerContribution;
    Poly<BackendDivisionContribution> defenderContribution; // null: unchanged

    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<TournamentDivisionUpdateBattlersContributionAction>& record);
};

struct TournamentDivisionAddPlaceholderParticipantAction final : BackendDivisionAction {
    ConfigPtr<BotSquadConfig> botSquadConfig; // only the server has it
    Poly<BackendDivisionAvatar> playerAvatar;
    int startingScore = 0;

    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<TournamentDivisionAddPlaceholderParticipantAction>& record);
};

struct TournamentDivisionSetUpExpandedParamsAction final : BackendDivisionAction {
    ConfigPtr<TournamentLeagueRewardsInfo> rewardsInfo;

    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<TournamentDivisionSetUpExpandedParamsAction>& record);
};

} // namespace vettle

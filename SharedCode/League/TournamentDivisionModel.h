#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentLeagueRewardsInfo;
struct TournamentLeagueScoringInfo;

struct TournamentDivisionParticipantState : DivisionParticipantStateBase {
    static void Describe(Record<TournamentDivisionParticipantState>& record);
};

struct TournamentDivisionModel : DivisionModelBase {
    Owned<TournamentLeagueScoringInfo> scoringInfo;
    ConfigPtr<TournamentLeagueRewardsInfo> rewardsInfo;
    ModelDuration avatarsSynchCheckRate;

    static void Describe(Record<TournamentDivisionModel>& record);
};

} // namespace vettle

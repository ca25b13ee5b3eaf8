#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct PlayerFullSquadData;
struct PlayerReward;
struct PlayerRewardRoot;

struct TournamentDivisionParticipantAvatar : BackendDivisionAvatar {
    Text displayName;
    Owned<PlayerFullSquadData> squadData;

    static void Describe(Record<TournamentDivisionParticipantAvatar>& record);
};

struct TournamentDivisionScore : BackendDivisionScore {
    int score = 0;
    EpochTime lastActionAt;

    int CompareTo(const BackendDivisionScore&) const override { throw std::logic_error("not built yet"); }
    static void Describe(Record<TournamentDivisionScore>& record);
};

struct TournamentDivisionPlayerRewards : BackendDivisionRewards {
    List<Poly<PlayerRewardRoot>> rewards;
    List<Poly<PlayerReward>> placementRewards;
    int participantPlace = 0;

    static void Describe(Record<TournamentDivisionPlayerRewards>& record);
};

} // namespace vettle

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

// The cups of a participant; in a journal, how a battle has changed them.
struct TournamentDivisionScore : BackendDivisionScore {
    int score = 0;
    EpochTime lastActionAt;

    int CompareTo(const BackendDivisionScore& other) const override; // who had so many cups first ranks higher
    static void Describe(Record<TournamentDivisionScore>& record);
};

struct TournamentRewardsClaimedMessage { // of a season that is over, or of a day
    List<Poly<PlayerReward>> granted;
};

struct TournamentDivisionPlayerRewards : BackendDivisionRewards {
    List<Poly<PlayerRewardRoot>> rewards;
    List<Poly<PlayerReward>> placementRewards;
    int participantPlace = 0;

    void Apply(PlayerModelBase& player) override;
    static void Describe(Record<TournamentDivisionPlayerRewards>& record);
};

} // namespace vettle

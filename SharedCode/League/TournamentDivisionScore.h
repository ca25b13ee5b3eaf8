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

// A participant's cups. In the battle journal, the change of cups by one battle.
struct TournamentDivisionScore : BackendDivisionScore {
    int score = 0;
    EpochTime lastActionAt;

    // Of two equal scores, the one that was reached first ranks higher.
    int CompareTo(const BackendDivisionScore& other) const override;
    static void Describe(Record<TournamentDivisionScore>& record);
};

struct TournamentRewardsClaimedMessage { // for a finished season, or for a day of the streak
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

#include "SharedCode/League/TournamentDivisionScore.h"

#include "Platform/Model/Reward.h"
#include "Platform/Records/Record.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void TournamentDivisionParticipantAvatar::Describe(Record<TournamentDivisionParticipantAvatar>& record) {
    record.Code(1);
    record.Member(1, "DisplayName", &TournamentDivisionParticipantAvatar::displayName);
    record.Member(2, "SquadData", &TournamentDivisionParticipantAvatar::squadData);
}

void TournamentDivisionScore::Describe(Record<TournamentDivisionScore>& record) {
    record.Code(1);
    record.Member(1, "Score", &TournamentDivisionScore::score);
    record.Member(2, "LastActionAt", &TournamentDivisionScore::lastActionAt);
}

void TournamentDivisionPlayerRewards::Describe(Record<TournamentDivisionPlayerRewards>& record) {
    record.Base<BackendDivisionRewards>();
    record.Code(1);
    record.Member(1, "Rewards", &TournamentDivisionPlayerRewards::rewards);
    record.Member(2, "PlacementRewards", &TournamentDivisionPlayerRewards::placementRewards);
    record.Member(3, "ParticipantPlace", &TournamentDivisionPlayerRewards::participantPlace);
}

} // namespace vettle

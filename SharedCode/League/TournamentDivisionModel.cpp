#include "SharedCode/League/TournamentDivisionModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/LeagueConfigs.h"

namespace vettle {

void TournamentDivisionParticipantState::Describe(Record<TournamentDivisionParticipantState>& record) {
    record.Base<DivisionParticipantStateBase>();
    record.Code(1);
}

void TournamentDivisionModel::Describe(Record<TournamentDivisionModel>& record) {
    record.Base<DivisionModelBase>();
    record.Code(3);
    record.Member(1, "ScoringInfo", &TournamentDivisionModel::scoringInfo).Flags(ServerOnly);
    record.Member(2, "RewardsInfo", &TournamentDivisionModel::rewardsInfo);
    record.Member(3, "AvatarsSynchCheckRate", &TournamentDivisionModel::avatarsSynchCheckRate).Flags(Transient);
    // after reading: SetExistingParticipantIds
}

} // namespace vettle

#include "SharedCode/Server/DivisionUpdates.h"

#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

using namespace PlatformResult;

ActionOutcome UpdateAvatarDivisionAction::Execute(DivisionModelBase& base, bool commit) const {
    auto* division = dynamic_cast<TournamentDivisionModel*>(&base);
    const auto* shown = avatar.As<TournamentDivisionParticipantAvatar>();
    if (!division || !shown) return InvalidDivisionState;
    const TournamentDivisionParticipantState* participant = division->TryGetParticipant(participantIndex);
    if (!participant) return NoSuchDivisionParticipant;
    if (commit) division->AddOrUpdateParticipant(participantIndex, participant->participantId, *shown);
    return Success;
}

ActionOutcome ConcludeDivisionAction::Execute(DivisionModelBase& division, bool commit) const {
    if (division.isConcluded) return InvalidDivisionState;
    if (commit) division.isConcluded = true;
    return Success;
}

void UpdateAvatarDivisionAction::Describe(Record<UpdateAvatarDivisionAction>& record) {
    record.Base<BackendDivisionAction>();
    record.Code(7200);
    record.Member(1, "ParticipantIndex", &UpdateAvatarDivisionAction::participantIndex);
    record.Member(2, "Avatar", &UpdateAvatarDivisionAction::avatar);
}

void ConcludeDivisionAction::Describe(Record<ConcludeDivisionAction>& record) {
    record.Base<BackendDivisionAction>();
    record.Code(7201);
}

ClassesOfFeature ServerClasses() {
    static constexpr CodedClass kClasses[]{Coded<UpdateAvatarDivisionAction>(), Coded<ConcludeDivisionAction>()};
    return kClasses;
}

} // namespace vettle

#include "SharedCode/League/TournamentDivisionModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

std::string TournamentDivisionParticipantState::ParticipantInfo() const {
    return Format("Score: {0}, LastActionAt: {1}", playerContribution->score, playerContribution->lastActionAt);
}

TournamentDivisionParticipantState* TournamentDivisionModel::TryGetParticipant(int index) {
    auto* participant = participants.Find(index);
    return participant && *participant ? &**participant : nullptr;
}

TournamentDivisionParticipantState&
TournamentDivisionModel::AddOrUpdateParticipant(int index, EntityId id,
                                                const TournamentDivisionParticipantAvatar& avatar) {
    Owned<TournamentDivisionParticipantState>& participant = participants[index];
    if (!participant) {
        participant = New;
        participant->participantIndex = index;
        participant->playerContribution = New;
    }
    participant->participantId = id;
    participant->playerAvatar = avatar;
    ClientListener().OnAddOrUpdateParticipant();
    return *participant;
}

ITournamentDivisionModelServerListener& TournamentDivisionModel::ServerListener() {
    static ITournamentDivisionModelServerListener noListener;
    return _listeners.server ? *_listeners.server : noListener;
}

ITournamentDivisionModelClientListener& TournamentDivisionModel::ClientListener() {
    static ITournamentDivisionModelClientListener noListener;
    return _listeners.client ? *_listeners.client : noListener;
}

std::vector<DivisionParticipantStateBase*> TournamentDivisionModel::AllParticipants() {
    std::vector<DivisionParticipantStateBase*> all;
    for (auto& [index, participant] : participants)
        if (participant) all.push_back(&*participant);
    return all;
}

const BackendDivisionScore& TournamentDivisionModel::ComputeScore(int participantIndex) const {
    return *participants.At(participantIndex)->playerContribution;
}

void TournamentDivisionModel::SetExistingParticipantIds() {
    for (auto& [index, participant] : participants) {
        if (!participant) continue; // the index stays taken
        participant->participantIndex = index;
        if (!participant->playerContribution) participant->playerContribution = New;
    }
    RefreshScores();
}

void TournamentDivisionParticipantState::Describe(Record<TournamentDivisionParticipantState>& record) {
    record.Base<DivisionParticipantStateBase>();
    record.Code(1);
    record.Member(201, "PlayerAvatar", &TournamentDivisionParticipantState::playerAvatar)
        .DeclaredBy("BackendPlayerDivisionParticipantState`3");
    record.Member(202, "PlayerContribution", &TournamentDivisionParticipantState::playerContribution)
        .DeclaredBy("BackendPlayerDivisionParticipantState`3");
}

void TournamentDivisionModel::Describe(Record<TournamentDivisionModel>& record) {
    record.Base<DivisionModelBase>();
    record.Code(3);
    record.Member(1, "ScoringInfo", &TournamentDivisionModel::scoringInfo).Flags(ServerOnly);
    record.Member(2, "RewardsInfo", &TournamentDivisionModel::rewardsInfo);
    record.Member(3, "AvatarsSynchCheckRate", &TournamentDivisionModel::avatarsSynchCheckRate).Flags(Transient);
    record.Member(304, "LegacyParticipants", &TournamentDivisionModel::legacyParticipants)
        .DeclaredBy("BackendDivisionModel`3");
    record.Member(309, "Participants", &TournamentDivisionModel::participants).DeclaredBy("BackendDivisionModel`3");
    record.AfterRead([](TournamentDivisionModel& division) { division.SetExistingParticipantIds(); });
}

} // namespace vettle

#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct BotSquadConfig;
struct TournamentDivisionParticipantAvatar;
struct TournamentDivisionScore;
struct TournamentLeagueRewardsInfo;
struct TournamentLeagueScoringInfo;

struct TournamentDivisionParticipantState : DivisionParticipantStateBase {
    Owned<TournamentDivisionParticipantAvatar> playerAvatar;
    Owned<TournamentDivisionScore> playerContribution;

    std::string ParticipantInfo() const; // for logs
    static void Describe(Record<TournamentDivisionParticipantState>& record);
};

struct ITournamentDivisionModelServerListener {
    virtual ~ITournamentDivisionModelServerListener() = default;
    virtual void OnPlaceholderParticipantAdded(int /*participantIndex*/, const BotSquadConfig&) {}
};

struct ITournamentDivisionModelClientListener {
    virtual ~ITournamentDivisionModelClientListener() = default;
    virtual void OnAddOrUpdateParticipant() {}
    virtual void OnBattleContribution() {}
};

struct TournamentDivisionModel : DivisionModelBase {
    Owned<TournamentLeagueScoringInfo> scoringInfo;
    ConfigPtr<TournamentLeagueRewardsInfo> rewardsInfo;
    ModelDuration avatarsSynchCheckRate;
    // Only in old saves, from before participants had indexes.
    OrderedMap<EntityId, Owned<TournamentDivisionParticipantState>> legacyParticipants;
    OrderedMap<int, Owned<TournamentDivisionParticipantState>> participants; // by index

    TournamentDivisionParticipantState* TryGetParticipant(int index); // null if there is none
    TournamentDivisionParticipantState& AddOrUpdateParticipant(int index, EntityId id,
                                                               const TournamentDivisionParticipantAvatar& avatar);

    // Actions that change the division call its listeners. Copies of the division have none. Null removes a listener.
    void SetServerListener(ITournamentDivisionModelServerListener* listener) { _listeners.server = listener; }
    void SetClientListener(ITournamentDivisionModelClientListener* listener) { _listeners.client = listener; }
    ITournamentDivisionModelServerListener& ServerListener();
    ITournamentDivisionModelClientListener& ClientListener();

    std::vector<DivisionParticipantStateBase*> AllParticipants() override;
    const BackendDivisionScore& ComputeScore(int participantIndex) const override;
    static void Describe(Record<TournamentDivisionModel>& record);

private:
    struct Listeners {
        ITournamentDivisionModelServerListener* server = nullptr;
        ITournamentDivisionModelClientListener* client = nullptr;
    };

    void SetExistingParticipantIds();

    NotCopied<Listeners> _listeners;
};

} // namespace vettle

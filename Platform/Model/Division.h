// A division of a league: players and bots that compete for a season. It is a separate model; the server half owns it,
// and the client has a copy. The game declares the members that have types of its own, such as the participants.
#pragma once

#include "Platform/Model/ActionOutcome.h"
#include "Platform/Model/ModelLog.h"
#include "Platform/Model/NotCopied.h"
#include "Platform/Model/SubClientState.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

class PlayerModelBase;

struct LeagueDivisionIndex {
    int league = 0, season = 0, rank = 0, division = 0;

    bool operator==(const LeagueDivisionIndex&) const = default;
    static void Describe(Record<LeagueDivisionIndex>& record);
};
EntityId DivisionIdOf(const LeagueDivisionIndex& index); // the id contains the whole index
LeagueDivisionIndex DivisionIndexOf(EntityId id);

struct BackendDivisionContribution : Polymorphic {};
struct BackendDivisionScore : BackendDivisionContribution {
    virtual int CompareTo(const BackendDivisionScore& other) const = 0; // greater than 0: this score ranks higher
};
struct BackendDivisionAvatar : Polymorphic {};
struct BackendDivisionServerModel : Polymorphic {};

struct BackendDivisionRewards : Polymorphic {
    bool isClaimed = false;

    virtual void Apply(PlayerModelBase& player) = 0;
    static void Describe(Record<BackendDivisionRewards>& record);
};

struct DivisionParticipantStateBase : Polymorphic {
    int avatarDataEpoch = 0;
    Poly<BackendDivisionRewards> resolvedDivisionRewards;

    // These are not saved.
    int participantIndex = 0;
    EntityId participantId; // none for a bot
    int sortOrderIndex = 0; // rank in the division, from 0

    static void Describe(Record<DivisionParticipantStateBase>& record);
};

struct DivisionHistoryEntryBase : Polymorphic {
    EntityId divisionId;
    LeagueDivisionIndex divisionIndex;
    Poly<BackendDivisionRewards> rewards;

    static void Describe(Record<DivisionHistoryEntryBase>& record);
};

// The league's data about one player.
struct DivisionClientStateBase : PlayerSubClientStateBase {
    EntityId currentDivision;
    int currentDivisionParticipantIdx = -1;

    LeagueDivisionIndex CurrentDivisionIndex() const { return DivisionIndexOf(currentDivision); }
    virtual DivisionHistoryEntryBase* FindHistoryEntry(EntityId divisionId) = 0;
    virtual void AddHistoryEntry(const DivisionHistoryEntryBase& entry); // `entry` must be of the game's class
    static void Describe(Record<DivisionClientStateBase>& record);
};

struct DivisionModelBase : Polymorphic {
    static constexpr int SchemaVersion = 1; // version of the saved data; there is only this one so far

    EpochTime timeAtFirstTick;
    std::int64_t currentTick = 0; // one tick per second
    EntityId entityId;
    EpochTime createdAt;
    LeagueDivisionIndex divisionIndex;
    EpochTime startsAt;
    EpochTime endsAt;
    bool isConcluded = false;
    EpochTime endingSoonStartsAt;
    Poly<BackendDivisionServerModel> serverModel;
    int nextParticipantIdx = 0;
    int desiredParticipantCount = 0;

    EpochTime Now() const { return timeAtFirstTick + ModelDuration(1000) * currentTick; }
    void TickUntil(EpochTime now) { currentTick = (now - timeAtFirstTick).milliseconds / 1000; }
    ModelLog& Log() { return _log; }

    virtual std::vector<DivisionParticipantStateBase*> AllParticipants() = 0; // in the order in which they joined
    virtual const BackendDivisionScore& ComputeScore(int participantIndex) const = 0;
    void RefreshScores(); // sorts all participants by score

    static void Describe(Record<DivisionModelBase>& record);

private:
    NotCopied<ModelLog> _log;
};

// An action that the server half issues. It runs on the server's division first, then on the client's copy.
struct BackendDivisionAction : Polymorphic {
    EntityId invokingParticipantId;
    EntityId invokingPlayerId;

    virtual ActionOutcome Execute(DivisionModelBase& division, bool commit) const = 0;
    static void Describe(Record<BackendDivisionAction>& record);
};

} // namespace vettle

// A league's division: players and bots who compete for a season. It is a model of its own, owned by the server half
// and copied to the client. The game declares the members whose types are its own, like the participants.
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
EntityId DivisionIdOf(const LeagueDivisionIndex& index); // the id holds the whole index
LeagueDivisionIndex DivisionIndexOf(EntityId id);

struct BackendDivisionContribution : Polymorphic {};
struct BackendDivisionScore : BackendDivisionContribution {
    virtual int CompareTo(const BackendDivisionScore& other) const = 0; // above 0: ranks before the other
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

    // Known while the division is in memory.
    int participantIndex = 0;
    EntityId participantId; // none for a bot
    int sortOrderIndex = 0; // place in the division, from 0

    static void Describe(Record<DivisionParticipantStateBase>& record);
};

struct DivisionHistoryEntryBase : Polymorphic {
    EntityId divisionId;
    LeagueDivisionIndex divisionIndex;
    Poly<BackendDivisionRewards> rewards;

    static void Describe(Record<DivisionHistoryEntryBase>& record);
};

// A player's side of the league.
struct DivisionClientStateBase : PlayerSubClientStateBase {
    EntityId currentDivision;
    int currentDivisionParticipantIdx = -1;

    LeagueDivisionIndex CurrentDivisionIndex() const { return DivisionIndexOf(currentDivision); }
    virtual DivisionHistoryEntryBase* FindHistoryEntry(EntityId divisionId) = 0;
    virtual void AddHistoryEntry(const DivisionHistoryEntryBase& entry); // of the game's own class
    static void Describe(Record<DivisionClientStateBase>& record);
};

struct DivisionModelBase : Polymorphic {
    static constexpr int SchemaVersion = 1; // of what is saved; there has been no other yet

    EpochTime timeAtFirstTick;
    std::int64_t currentTick = 0; // one a second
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
    void RefreshScores(); // gives everybody their place

    static void Describe(Record<DivisionModelBase>& record);

private:
    NotCopied<ModelLog> _log;
};

// Issued by the server half: it runs on its division first, then on the client's copy.
struct BackendDivisionAction : Polymorphic {
    EntityId invokingParticipantId;
    EntityId invokingPlayerId;

    virtual ActionOutcome Execute(DivisionModelBase& division, bool commit) const = 0;
    static void Describe(Record<BackendDivisionAction>& record);
};

} // namespace vettle

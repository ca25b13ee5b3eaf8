// What the game's live events have in common.
#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "SharedCode/LiveOps/LiveOpsEnums.h"

namespace vettle {

struct PlayerModel;
struct TaskFact;

struct LiveOpsEventModelRoot : PlayerLiveOpsEventModel {
    EventToClientLifecycle eventLifecycle{}; // how far the client has taken it, beside the phase

    bool IsInActivePhase() const { return IsActivePhase(phase); }
    virtual bool IsOnForPlayer() const { return IsInActivePhase(); }    // he may have a time of his own
    virtual bool IsOverAt(EpochTime) const { return !IsOnForPlayer(); } // also when the phase hasn't moved yet
    bool IsAcceptedOnClient() const { return eventLifecycle == EventToClientLifecycle::Accepted; }
    bool IsFinalized() const { return eventLifecycle == EventToClientLifecycle::Finalised; }
    virtual void SetAcceptedOnClient(EpochTime now); // a finalised event stays finalised
    void SetEventFinalized(PlayerModel& player);
    std::optional<EpochTime> GetEventStartTime() const; // by its schedule

    // A kind does its own work first.
    void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase old, Phases skipped, LiveOpsEventPhase now) override;
    void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override;
    bool AllowRemove(const PlayerModelBase& player) const final;
    // Something earned or paid for that he hasn't taken, or hasn't heard of.
    virtual bool WaitsForPlayer() const { return false; }
    virtual void HandleTaskUpdateData(const TaskFact&, PlayerModel&) {} // of the events that have tasks

    static void Describe(Record<LiveOpsEventModelRoot>& record);
};

template <class Content> struct LiveOpsEventModelBase : LiveOpsEventModelRoot {
    const Content* EventContent() const { return content.As<Content>(); } // null if operators gave none

    void KeepReached(LiveOpsEventContent& planned, PlayerModelBase& player) const final {
        auto* const ofItsKind = dynamic_cast<Content*>(&planned);
        if (ofItsKind && EventContent()) KeepReachedIn(*ofItsKind, player);
    }
    // Whatever is planned now: what the player has reached or paid for stays what it was, and what he has begun stays.
    virtual void KeepReachedIn(Content& planned, PlayerModelBase& player) const = 0;
};

} // namespace vettle

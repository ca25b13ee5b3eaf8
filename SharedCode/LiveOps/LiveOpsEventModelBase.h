// Base classes of the game's live events.
#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"

namespace vettle {

struct PlayerModel;
struct TaskFact;

VETTLE_ENUM(EventToClientLifecycle, NeverUsed = 0, Accepted, Finalised);

struct LiveOpsEventModelRoot : PlayerLiveOpsEventModel {
    EventToClientLifecycle eventLifecycle{}; // the client's progress with the event, independent of the phase

    bool IsInActivePhase() const { return IsActivePhase(phase); }
    // Events that have their own time for each player override this.
    virtual bool IsActiveForPlayer() const { return IsInActivePhase(); }
    virtual bool IsOverAt(EpochTime) const { return !IsActiveForPlayer(); } // may be true before the phase changes
    bool IsAcceptedOnClient() const { return eventLifecycle == EventToClientLifecycle::Accepted; }
    bool IsFinalized() const { return eventLifecycle == EventToClientLifecycle::Finalised; }
    virtual void SetAcceptedOnClient(EpochTime now); // a finalised event stays finalised
    void SetEventFinalized(PlayerModel& player);
    std::optional<EpochTime> GetEventStartTime() const; // none without a schedule

    // Overrides do their own work first, then call these.
    void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase old, Phases skipped, LiveOpsEventPhase now) override;
    void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override;
    bool AllowRemove(const PlayerModelBase& player) const final;
    // True while the player still has to collect or to see something that was earned or paid for. The event stays until
    // then.
    virtual bool IsWaitingForPlayer() const { return false; }
    virtual void HandleTaskUpdateData(const TaskFact&, PlayerModel&) {} // for events with tasks

    static void Describe(Record<LiveOpsEventModelRoot>& record);
};

template <class Content> struct LiveOpsEventModelBase : LiveOpsEventModelRoot {
    const Content* EventContent() const { return content.As<Content>(); } // null if there is no content of this kind

    void PreserveProgress(LiveOpsEventContent& planned, const PlayerModelBase& player) const final {
        auto* const ofItsKind = dynamic_cast<Content*>(&planned);
        if (ofItsKind && EventContent()) PreserveProgressIn(*ofItsKind, player);
    }
    // Called when operators change a running event. Changes `planned` so that the player keeps everything that was
    // reached, paid for or started.
    virtual void PreserveProgressIn(Content& planned, const PlayerModelBase& player) const = 0;
};

} // namespace vettle

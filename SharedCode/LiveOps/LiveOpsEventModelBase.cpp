#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

#include "Platform/Records/Record.h"
#include "SharedCode/LiveOps/LiveOpsMessages.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void LiveOpsEventModelRoot::SetAcceptedOnClient(EpochTime) {
    if (!IsFinalized()) eventLifecycle = EventToClientLifecycle::Accepted;
}

void LiveOpsEventModelRoot::SetEventFinalized(PlayerModel& player) {
    eventLifecycle = EventToClientLifecycle::Finalised;
    player.Publish(LiveOpsEventFinalizedMessage{id});
}

std::optional<EpochTime> LiveOpsEventModelRoot::GetEventStartTime() const {
    return schedule ? std::optional(schedule->EnabledStartTime()) : std::nullopt;
}

void LiveOpsEventModelRoot::OnPhaseChanged(PlayerModelBase& player, LiveOpsEventPhase, Phases, LiveOpsEventPhase now) {
    player.Publish(LiveOpsPhaseChangedMessage{id, now});
}

void LiveOpsEventModelRoot::OnParamsUpdated(PlayerModelBase& player, const LiveOpsEventInfo& old,
                                            const LiveOpsEventInfo& now) {
    player.Publish(LiveOpsEventParamsUpdatedMessage{id, old, now});
}

bool LiveOpsEventModelRoot::AllowRemove(const PlayerModelBase&) const { return IsFinalized() || !IsWaitingForPlayer(); }

void LiveOpsEventModelRoot::Describe(Record<LiveOpsEventModelRoot>& record) {
    record.Base<PlayerLiveOpsEventModel>();
    record.Member(1000, "EventLifecycle", &LiveOpsEventModelRoot::eventLifecycle).DeclaredBy("LiveOpsEventModelBase`1");
}

} // namespace vettle

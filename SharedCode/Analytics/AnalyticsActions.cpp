#include "SharedCode/Analytics/AnalyticsActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

ActionOutcome SendDeferredAnalyticEventsAction::Execute(PlayerModel& player, bool commit) const {
    DeferredAnalyticsModel& deferred = *player.deferredAnalyticsModel;
    if (deferred.eventsQueue.IsEmpty()) return ActionResult::EmptyAnalyticsQueue;
    if (!commit) return ActionResult::Success;
    for (int i = 0; i < deferred.batchSendSize && !deferred.eventsQueue.IsEmpty(); ++i)
        player.EmitAnalyticsEvent(Poly<AnalyticsEventRoot>(deferred.eventsQueue.Dequeue()));
    return ActionResult::Success;
}

ActionOutcome EnqueueDeferredAnalyticsEventAction::Execute(PlayerModel& player, bool commit) const {
    if (!_analyticsEvent) return ActionResult::NullAnalyticsEvent;
    if (commit) player.EnqueueDeferredAnalyticsEvent(_analyticsEvent);
    return ActionResult::Success;
}

ActionOutcome PlayerActionSendBackendAnalyticsEvent::Execute(PlayerModel& player, bool commit) const {
    if (!_inEvent) return ActionResult::NullAnalyticsEvent;
    if (commit) player.EmitAnalyticsEvent(Poly<AnalyticsEventRoot>(_inEvent));
    return ActionResult::Success;
}

void SendDeferredAnalyticEventsAction::Describe(Record<SendDeferredAnalyticEventsAction>& record) { record.Code(177); }

void EnqueueDeferredAnalyticsEventAction::Describe(Record<EnqueueDeferredAnalyticsEventAction>& record) {
    record.Code(190);
    record.Member(1, "_analyticsEvent", &EnqueueDeferredAnalyticsEventAction::_analyticsEvent);
}

void PlayerActionSendBackendAnalyticsEvent::Describe(Record<PlayerActionSendBackendAnalyticsEvent>& record) {
    record.Code(527);
    record.Member(1, "_inEvent", &PlayerActionSendBackendAnalyticsEvent::_inEvent);
}

} // namespace vettle

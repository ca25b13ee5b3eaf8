#include "SharedCode/Analytics/DeferredAnalyticsModel.h"

#include "Platform/Model/AnalyticsEvent.h"
#include "Platform/Model/ModelLog.h"
#include "Platform/Records/Record.h"

namespace vettle {

void DeferredAnalyticsModel::EnqueueEvent(Poly<PlayerEventBase> event, const ModelLog& log) {
    if (queueLimit == 0) return;
    if (eventsQueue.Size() >= queueLimit) {
        const Poly<PlayerEventBase> dropped = eventsQueue.Dequeue();
        const PlayerEventBase& event = *dropped;
        log.Warning(
            "[DeferredAnalyticsModel] EnqueueEvent - Queue is full, old event dropped out of queue and won't be "
            "send, event type: {0}",
            NameOf(typeid(event)));
    }
    eventsQueue.Enqueue(std::move(event));
}

void DeferredAnalyticsModel::Describe(Record<DeferredAnalyticsModel>& record) {
    record.Member(1, "EventsQueue", &DeferredAnalyticsModel::eventsQueue);
    record.Member(2, "QueueLimit", &DeferredAnalyticsModel::queueLimit).Flags(Transient);
    record.Member(3, "BatchSendSize", &DeferredAnalyticsModel::batchSendSize).Flags(Transient);
    record.Member(4, "ClientCheckRate", &DeferredAnalyticsModel::clientCheckRate).Flags(Transient);
}

} // namespace vettle

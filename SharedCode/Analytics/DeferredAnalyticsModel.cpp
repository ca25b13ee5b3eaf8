#include "SharedCode/Analytics/DeferredAnalyticsModel.h"

#include "Platform/Model/AnalyticsEvent.h"
#include "Platform/Records/Record.h"

namespace vettle {

void DeferredAnalyticsModel::Describe(Record<DeferredAnalyticsModel>& record) {
    record.Member(1, "EventsQueue", &DeferredAnalyticsModel::eventsQueue);
    record.Member(2, "QueueLimit", &DeferredAnalyticsModel::queueLimit).Flags(Transient);
    record.Member(3, "BatchSendSize", &DeferredAnalyticsModel::batchSendSize).Flags(Transient);
    record.Member(4, "ClientCheckRate", &DeferredAnalyticsModel::clientCheckRate).Flags(Transient);
}

} // namespace vettle

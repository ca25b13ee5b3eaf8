#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Queue.h"

namespace vettle {

struct PlayerEventBase;

VETTLE_ENUM(AnalyticsDispatch, Stream = 0, Deferred);

struct DeferredAnalyticsModel {
    Queue<Poly<PlayerEventBase>> eventsQueue = Empty;
    int queueLimit = 200;
    int batchSendSize = 200;
    ModelDuration clientCheckRate{10000};

    static void Describe(Record<DeferredAnalyticsModel>& record);
};

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Queue.h"

namespace vettle {

class ModelLog;
struct PlayerEventBase;

VETTLE_ENUM(AnalyticsDispatch, Stream = 0, Deferred); // at once, or with the next batch

// Events that wait until the client sends them together.
struct DeferredAnalyticsModel {
    Queue<Poly<PlayerEventBase>> eventsQueue = Empty;
    int queueLimit = 200; // 0: no event is kept
    int batchSendSize = 200;
    ModelDuration clientCheckRate{10000};

    void EnqueueEvent(Poly<PlayerEventBase> event, const ModelLog& log); // drops the oldest event if the queue is full

    static void Describe(Record<DeferredAnalyticsModel>& record);
};

} // namespace vettle

#pragma once

#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Analytics/AnalyticsEnums.h"

namespace vettle {

struct PlayerModel;
struct TaskModelBase;

// What becomes of an event's task, for the analytics' next batch.
void ReportTask(PlayerModel& player, EventsInteractionName event, ModelGuid eventId, const TaskModelBase& task,
                EventsInteractionStatus status, std::optional<int> chapter = {});

} // namespace vettle

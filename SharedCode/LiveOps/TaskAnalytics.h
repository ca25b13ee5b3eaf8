#pragma once

#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Analytics/AnalyticsEnums.h"

namespace vettle {

struct PlayerModel;
struct TaskModelBase;

// Reports the state of an event's task with the next batch of analytics.
void ReportTask(PlayerModel& player, EventsInteractionName event, ModelGuid eventId, const TaskModelBase& task,
                EventsInteractionStatus status, std::optional<int> chapter = {});

} // namespace vettle

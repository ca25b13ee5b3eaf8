#include "SharedCode/LiveOps/TaskAnalytics.h"

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

void ReportTask(PlayerModel& player, EventsInteractionName event, ModelGuid eventId, const TaskModelBase& task,
                EventsInteractionStatus status, std::optional<int> chapter) {
    EventsInteractionPlayerEvent report;
    report.eventName = event;
    report.eventId = eventId;
    report.progressNameExtra = task.AnalyticsInfo();
    report.status = status;
    report.progress = task.progress;
    report.progressExtraValue = chapter;
    player.EnqueueDeferredAnalyticsEvent(report);
}

} // namespace vettle

#include "Services/Session/Incidents.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlayerIncidentReport.h"
#include "Services/Events/ProgressionEventHub.h"

namespace vettle {

void ReportIncident(ProgressionEventHub& hub, const PlayerIncidentReport& incident) {
    LogError(incident.GetReason());
    hub.Publish(PlayerIncidentMessage{incident.Type(), incident.SubType(), incident.GetReason()});
}

} // namespace vettle

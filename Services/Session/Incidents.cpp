#include "Services/Session/Incidents.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlayerIncidentReport.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void ReportIncident(PlayerModel& player, const PlayerIncidentReport& incident) {
    LogError(incident.GetReason());
    player.Publish(PlayerIncidentMessage{incident.Type(), incident.SubType(), incident.GetReason()});
}

} // namespace vettle

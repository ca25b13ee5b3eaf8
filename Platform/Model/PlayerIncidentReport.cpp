#include "Platform/Model/PlayerIncidentReport.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerIncidentReport::Describe(Record<PlayerIncidentReport>& record) {
    record.Member(100, "IncidentId", &PlayerIncidentReport::incidentId);
    record.Member(102, "OccurredAt", &PlayerIncidentReport::occurredAt);
    record.Member(103, "ClientLogEntries", &PlayerIncidentReport::clientLogEntries);
    record.Member(104, "ClientSystemInfo", &PlayerIncidentReport::clientSystemInfo);
    record.Member(105, "ClientPlatformInfo", &PlayerIncidentReport::clientPlatformInfo);
    record.Member(106, "GameConfigInfo", &PlayerIncidentReport::gameConfigInfo);
    record.Member(107, "ApplicationInfo", &PlayerIncidentReport::applicationInfo);
    record.Member(108, "NetworkReport", &PlayerIncidentReport::networkReport);
}

} // namespace vettle

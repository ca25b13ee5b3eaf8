#include "SharedCode/Player/PlayerIncidents.h"

#include "Platform/Records/Record.h"

namespace vettle {

void ModuleDataNotFoundPlayerIncident::Describe(Record<ModuleDataNotFoundPlayerIncident>& record) {
    record.Base<PlayerIncidentReport>();
    record.Code(101);
    record.Member(1, "ModuleId", &ModuleDataNotFoundPlayerIncident::moduleId);
}

void RobotDataNotFoundPlayerIncident::Describe(Record<RobotDataNotFoundPlayerIncident>& record) {
    record.Base<PlayerIncidentReport>();
    record.Code(102);
    record.Member(1, "RobotId", &RobotDataNotFoundPlayerIncident::robotId);
}

} // namespace vettle

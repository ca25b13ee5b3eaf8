#include "SharedCode/Player/PlayerIncidents.h"

#include "Platform/Records/Record.h"

namespace vettle {

static std::string MissingData(const Text& id) {
    return "Submodel for " + id.String() + " was not found during containers population";
}

std::string ModuleDataNotFoundPlayerIncident::GetReason() const { return MissingData(moduleId); }
std::string RobotDataNotFoundPlayerIncident::GetReason() const { return MissingData(robotId); }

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

#pragma once

#include "Platform/Model/PlayerIncidentReport.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct ModuleDataNotFoundPlayerIncident : PlayerIncidentReport {
    Text moduleId;

    static void Describe(Record<ModuleDataNotFoundPlayerIncident>& record);
};

struct RobotDataNotFoundPlayerIncident : PlayerIncidentReport {
    Text robotId;

    static void Describe(Record<RobotDataNotFoundPlayerIncident>& record);
};

} // namespace vettle

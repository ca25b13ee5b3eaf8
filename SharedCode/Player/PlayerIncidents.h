// The client reports these when a robot or a module that a screen needs has no data.
#pragma once

#include "Platform/Model/PlayerIncidentReport.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct ModuleDataNotFoundPlayerIncident : PlayerIncidentReport {
    Text moduleId;

    std::string Type() const override { return "ModuleDataNotFoundPlayerIncident"; }
    std::string SubType() const override { return moduleId.String(); }
    std::string GetReason() const override;
    static void Describe(Record<ModuleDataNotFoundPlayerIncident>& record);
};

struct RobotDataNotFoundPlayerIncident : PlayerIncidentReport {
    Text robotId;

    std::string Type() const override { return "RobotDataNotFoundPlayerIncident"; }
    std::string SubType() const override { return robotId.String(); }
    std::string GetReason() const override;
    static void Describe(Record<RobotDataNotFoundPlayerIncident>& record);
};

} // namespace vettle

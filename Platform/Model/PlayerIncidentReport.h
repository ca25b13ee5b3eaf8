#pragma once

#include "Platform/Model/BackendRecords.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

// Describes an error on a player's device, with the information that developers need to analyse it.
struct PlayerIncidentReport : Polymorphic {
    Text incidentId;
    EpochTime occurredAt;
    List<Owned<BackendClientLogEntry>> clientLogEntries;
    Owned<BackendClientSystemInfo> clientSystemInfo;
    Owned<BackendClientPlatformInfo> clientPlatformInfo;
    Owned<BackendGameConfigInfo> gameConfigInfo;
    Owned<BackendApplicationInfo> applicationInfo;
    Owned<BackendNetworkReport> networkReport;

    virtual std::string Type() const = 0;
    virtual std::string SubType() const = 0;
    virtual std::string GetReason() const = 0;
    static void Describe(Record<PlayerIncidentReport>& record);
};

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Text.h"

namespace vettle {

VETTLE_ENUM(ProviderEnvironment, None = 0, Development, Production);

struct ProviderAccess {
    ProviderEnvironment environment = ProviderEnvironment::Development;
    Text developmentKey;
    Text productionKey;

    bool IsDevelopment() const { return environment == ProviderEnvironment::Development; }
    const Text& Key() const { return IsDevelopment() ? developmentKey : productionKey; }

    static void Describe(Record<ProviderAccess>& record);
};

// The game's keys for external services, from `Content/Providers.json`.
struct ProviderSettings {
    ProviderAccess productAnalytics, attribution, appAnalytics;
    Text signInClientId; // the audience of the sign-in tokens that the backend verifies

    static ProviderSettings Read();
    static void Describe(Record<ProviderSettings>& record);
};

} // namespace vettle

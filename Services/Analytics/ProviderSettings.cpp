#include "Services/Analytics/ProviderSettings.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/Record.h"

namespace vettle {

ProviderSettings ProviderSettings::Read() { return FromJson<ProviderSettings>(ReadGameFile("Content/Providers.json")); }

void ProviderAccess::Describe(Record<ProviderAccess>& record) {
    record.Member(1, "environment", &ProviderAccess::environment);
    record.Member(2, "developmentKey", &ProviderAccess::developmentKey);
    record.Member(3, "productionKey", &ProviderAccess::productionKey);
}

void ProviderSettings::Describe(Record<ProviderSettings>& record) {
    record.Member(1, "productAnalytics", &ProviderSettings::productAnalytics);
    record.Member(2, "attribution", &ProviderSettings::attribution);
    record.Member(3, "appAnalytics", &ProviderSettings::appAnalytics);
    record.Member(4, "signInClientId", &ProviderSettings::signInClientId);
}

} // namespace vettle

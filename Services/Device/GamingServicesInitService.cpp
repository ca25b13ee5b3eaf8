#include "Services/Device/GamingServicesInitService.h"

#include "Platform/Values/Format.h"
#include "Services/Device/LogService.h"

namespace vettle {

Task<> GamingServicesInitService::InitializeAsync(LogService& log, OnlinePlatform& platform) {
    try {
        co_await platform.StartAsync("production");
        if (platform.state == OnlinePlatform::State::Initialized)
            log.LogDebug("Gaming services are initialized.");
        else
            log.LogError(Format("Gaming services are not initialized, state: {0}", static_cast<int>(platform.state)));
    } catch (const std::exception& error) {
        log.LogError(Format("Gaming services failed to initialize: {0}", error.what()));
    }
}

} // namespace vettle

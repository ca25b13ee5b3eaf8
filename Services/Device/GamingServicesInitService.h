#pragma once

#include "Platform/Device/Accounts.h"

namespace vettle {

class LogService;

// Starts the platform's gaming services. The game also works without them.
class GamingServicesInitService : public Service {
public:
    GamingServicesInitService(LogService& log, OnlinePlatform& platform) { InitializeAsync(log, platform); }

private:
    Task<> InitializeAsync(LogService& log, OnlinePlatform& platform);
};

} // namespace vettle

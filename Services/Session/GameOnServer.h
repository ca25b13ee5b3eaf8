#pragma once

#include "Platform/Backend/BackendGame.h"

namespace vettle {

class DeviceSystem;

// Describes this game to the backend: player model, configuration and server features.
BackendGame DescribeGame(const DeviceSystem& system, std::function<LoadedConfig()> loadConfig);

} // namespace vettle

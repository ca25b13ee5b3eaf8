#pragma once

#include "Platform/Backend/BackendGame.h"

namespace vettle {

class DeviceSystem;

// This game, as the backend runs it.
BackendGame DescribeGame(const DeviceSystem& system, std::function<LoadedConfig()> loadConfig);

} // namespace vettle

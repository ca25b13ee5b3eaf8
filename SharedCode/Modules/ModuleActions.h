#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(ModuleUpgradeKind, LevelUp = 0, RankUp);

} // namespace vettle

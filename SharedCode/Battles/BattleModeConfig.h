#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Battles/LevelModes.h"

namespace vettle {

struct AiConfig;

struct BattleModeConfig {
    LevelModes configId{};
    ConfigRef<AiConfig> enemyAiConfig;
    ConfigRef<AiConfig> playerAiConfig;
    bool isAutoplayEnabled = false;
    bool isForcedUserFirstMoveEnabled = false;
    bool isSkipEnabled = false;

    static void Describe(Record<BattleModeConfig>& record);
};

} // namespace vettle

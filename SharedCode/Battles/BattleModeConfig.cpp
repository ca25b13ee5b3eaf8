#include "SharedCode/Battles/BattleModeConfig.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Battles/AiConfig.h"

namespace vettle {

void BattleModeConfig::Describe(Record<BattleModeConfig>& record) {
    record.Member(1, "ConfigId", &BattleModeConfig::configId);
    record.Member(2, "EnemyAiConfig", &BattleModeConfig::enemyAiConfig);
    record.Member(3, "PlayerAiConfig", &BattleModeConfig::playerAiConfig);
    record.Member(4, "IsAutoplayEnabled", &BattleModeConfig::isAutoplayEnabled);
    record.Member(5, "IsForcedUserFirstMoveEnabled", &BattleModeConfig::isForcedUserFirstMoveEnabled);
    record.Member(6, "IsSkipEnabled", &BattleModeConfig::isSkipEnabled);
    record.Key(&BattleModeConfig::configId);
}

} // namespace vettle

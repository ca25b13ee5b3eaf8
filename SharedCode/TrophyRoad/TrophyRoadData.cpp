#include "SharedCode/TrophyRoad/TrophyRoadData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

void TrophyRoadData::Describe(Record<TrophyRoadData>& record) {
    record.Member(1, "PlayerLevel", &TrophyRoadData::playerLevel);
    record.Member(2, "CurrentPlayerExperience", &TrophyRoadData::currentPlayerExperience);
    record.Member(3, "UnlockedModuleClasses", &TrophyRoadData::unlockedModuleClasses);
    record.Member(4, "MaxLevelConsumedRewards", &TrophyRoadData::maxLevelConsumedRewards);
}

} // namespace vettle

#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Battles/BattleData.h"

namespace vettle {

struct TowerConfig;

struct TowerActiveBattle : ActiveBattleBase {
    ConfigPtr<TowerConfig> towerConfig;
    int roomId = 0;

    static void Describe(Record<TowerActiveBattle>& record);
};

} // namespace vettle

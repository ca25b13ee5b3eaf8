#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Battles/BattleData.h"

namespace vettle {

struct BossFightActiveBattle : ActiveBattleBase {
    ModelGuid eventId;

    static void Describe(Record<BossFightActiveBattle>& record);
};

} // namespace vettle

#include "SharedCode/Battles/TowerBattle.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {

void TowerActiveBattle::Describe(Record<TowerActiveBattle>& record) {
    record.Base<ActiveBattleBase>();
    record.Code(1);
    record.Member(51, "TowerConfig", &TowerActiveBattle::towerConfig);
    record.Member(52, "RoomId", &TowerActiveBattle::roomId);
}

} // namespace vettle

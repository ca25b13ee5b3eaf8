#include "SharedCode/Battles/BossFightBattle.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BossFightActiveBattle::Describe(Record<BossFightActiveBattle>& record) {
    record.Base<ActiveBattleBase>();
    record.Code(2);
    record.Member(51, "EventId", &BossFightActiveBattle::eventId);
}

} // namespace vettle

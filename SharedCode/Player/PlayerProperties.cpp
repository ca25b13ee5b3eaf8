#include "SharedCode/Player/PlayerProperties.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerPropertyAccountCreatedAt::Describe(Record<PlayerPropertyAccountCreatedAt>& record) { record.Code(2); }

void PlayerPropertyPlayerLevel::Describe(Record<PlayerPropertyPlayerLevel>& record) { record.Code(4); }

void PlayerPropertyMapSector::Describe(Record<PlayerPropertyMapSector>& record) { record.Code(5); }

void PlayerPropertyCurrency::Describe(Record<PlayerPropertyCurrency>& record) { record.Code(6); }

void PlayerPropertyAmountSpentIAP::Describe(Record<PlayerPropertyAmountSpentIAP>& record) { record.Code(7); }

void PlayerPropertyAccountCreationDays::Describe(Record<PlayerPropertyAccountCreationDays>& record) { record.Code(8); }

void PlayerPropertyAccountActiveDays::Describe(Record<PlayerPropertyAccountActiveDays>& record) { record.Code(9); }

void PlayerPropertyDaysSinceLastLogin::Describe(Record<PlayerPropertyDaysSinceLastLogin>& record) { record.Code(10); }

void PlayerPropertyMapSectorMaxLevelAtDifficulty::Describe(
    Record<PlayerPropertyMapSectorMaxLevelAtDifficulty>& record) {
    record.Code(11);
    record.Member(1, "SectorType", &PlayerPropertyMapSectorMaxLevelAtDifficulty::sectorType);
    record.Member(2, "Difficulty", &PlayerPropertyMapSectorMaxLevelAtDifficulty::difficulty);
}

void PlayerPropertyNewbieEventState::Describe(Record<PlayerPropertyNewbieEventState>& record) { record.Code(12); }

void PlayerPropertyModuleLevel::Describe(Record<PlayerPropertyModuleLevel>& record) {
    record.Code(13);
    record.Member(1, "ModuleId", &PlayerPropertyModuleLevel::moduleId);
}

} // namespace vettle

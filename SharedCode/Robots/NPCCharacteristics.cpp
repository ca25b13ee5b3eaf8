#include "SharedCode/Robots/NPCCharacteristics.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

void NPCCharacteristics::Describe(Record<NPCCharacteristics>& record) {
    record.Member(1, "TemplateId", &NPCCharacteristics::templateId);
    record.Member(2, "LevelCharacteristics", &NPCCharacteristics::levelCharacteristics);
    record.Member(3, "IsBoss", &NPCCharacteristics::isBoss);
    record.Member(4, "Size", &NPCCharacteristics::size);
    record.Key(&NPCCharacteristics::templateId);
}

} // namespace vettle

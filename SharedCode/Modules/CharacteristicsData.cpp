#include "SharedCode/Modules/CharacteristicsData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void CharacteristicsData::Describe(Record<CharacteristicsData>& record) {
    record.Member(1, "attack", &CharacteristicsData::attack);
    record.Member(2, "health", &CharacteristicsData::health);
    record.Member(3, "defense", &CharacteristicsData::defense);
    record.Member(4, "initiative", &CharacteristicsData::initiative);
    record.Member(5, "piercing", &CharacteristicsData::piercing);
    record.Member(6, "critRate", &CharacteristicsData::critRate);
    record.Member(7, "critAvoidance", &CharacteristicsData::critAvoidance);
    record.Member(8, "critDamage", &CharacteristicsData::critDamage);
    record.Member(9, "dodge", &CharacteristicsData::dodge);
    record.Member(10, "accuracy", &CharacteristicsData::accuracy);
    record.Member(11, "resistance", &CharacteristicsData::resistance);
    record.Member(12, "tenacity", &CharacteristicsData::tenacity);
    record.Member(13, "toxicImmunity", &CharacteristicsData::toxicImmunity);
    record.Member(14, "dischargeImmunity", &CharacteristicsData::dischargeImmunity);
    record.Member(15, "burningImmunity", &CharacteristicsData::burningImmunity);
    record.Member(16, "armorRegenPerWave", &CharacteristicsData::armorRegenPerWave).BeforeVersion(16);
}

void LevelCharacteristicsData::Describe(Record<LevelCharacteristicsData>& record) {
    record.Member(1, "Level", &LevelCharacteristicsData::level);
    record.Member(2, "Characteristics", &LevelCharacteristicsData::characteristics);
}

} // namespace vettle

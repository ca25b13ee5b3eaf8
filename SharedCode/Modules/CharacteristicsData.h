#pragma once

#include "Platform/Records/RecordFwd.h"

namespace vettle {

struct CharacteristicsData {
    int attack = 0;
    int health = 0;
    int defense = 0;
    int initiative = 0;
    int piercing = 0;
    int critRate = 0;
    int critAvoidance = 0;
    int critDamage = 0;
    int dodge = 0;
    int accuracy = 0;
    int resistance = 0;
    int tenacity = 0;
    int toxicImmunity = 0;
    int dischargeImmunity = 0;
    int burningImmunity = 0;
    int armorRegenPerWave = 0;

    static void Describe(Record<CharacteristicsData>& record);
};

struct LevelCharacteristicsData {
    int level = 0;
    CharacteristicsData characteristics;

    static void Describe(Record<LevelCharacteristicsData>& record);
};

} // namespace vettle

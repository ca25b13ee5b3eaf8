// The characteristics of a fighter: whole numbers in tables and robots, fractions in calculations.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Robots/SingleCharacteristicType.h"

namespace vettle {

struct CharacteristicsDataFloat;

struct NamedCharacteristic {
    std::string_view name;
    int value;

    bool operator==(const NamedCharacteristic&) const = default;
};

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
    int armorRegenPerWave = 0; // only in old data; sums leave it out

    int& operator[](SingleCharacteristicType type);
    int operator[](SingleCharacteristicType type) const;

    std::vector<NamedCharacteristic> GetAllCharacteristics() const; // in the order of the members
    std::vector<NamedCharacteristic> GetPositiveCharacteristics() const;
    int GetValueByName(std::string_view name) const; // 0 for an unknown name

    CharacteristicsData operator+(const CharacteristicsData& other) const;
    CharacteristicsData operator-(const CharacteristicsData& other) const;
    CharacteristicsData& operator+=(const CharacteristicsData& other) { return *this = *this + other; }
    CharacteristicsDataFloat ToFloat() const;

    void ApplyTeamBonus(Fix64 bonus); // raises attack, defense and health

    bool operator==(const CharacteristicsData&) const = default;
    static void Describe(Record<CharacteristicsData>& record);
};

struct CharacteristicsDataFloat {
    Fix64 attack;
    Fix64 health;
    Fix64 defense;
    Fix64 initiative;
    Fix64 piercing;
    Fix64 critRate;
    Fix64 critAvoidance;
    Fix64 critDamage;
    Fix64 dodge;
    Fix64 accuracy;
    Fix64 resistance;
    Fix64 tenacity;
    Fix64 toxicImmunity;
    Fix64 dischargeImmunity;
    Fix64 burningImmunity;

    static CharacteristicsDataFloat FromSingle(SingleCharacteristicType type, Fix64 value);

    Fix64& operator[](SingleCharacteristicType type);
    Fix64 operator[](SingleCharacteristicType type) const;

    CharacteristicsDataFloat operator+(const CharacteristicsDataFloat& other) const;
    CharacteristicsDataFloat& operator+=(const CharacteristicsDataFloat& other) { return *this = *this + other; }
    CharacteristicsDataFloat operator/(int divisor) const; // rounds towards zero
    CharacteristicsDataFloat operator*(int factor) const;
    CharacteristicsData ToInt() const; // rounds up

    bool operator==(const CharacteristicsDataFloat&) const = default;
};

// A row of a table of levels. The table may skip levels, whose values are interpolated. The last row has the highest
// level.
struct LevelCharacteristicsData {
    int level = 0;
    CharacteristicsData characteristics;

    static void Describe(Record<LevelCharacteristicsData>& record);
};

// Levels count from 0. `levelsDelta` is added to the level, for previews. Throws if the level is below 0 or above the
// last row's.
CharacteristicsData GetForLevel(const List<Owned<LevelCharacteristicsData>>& rows, int levelIndex, int levelsDelta = 0);

} // namespace vettle

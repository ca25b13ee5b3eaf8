#include "SharedCode/Robots/CharacteristicsData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/DataOutOfRange.h"

namespace vettle {
namespace {

struct Characteristic {
    const char* name;
    int CharacteristicsData::* whole;
    Fix64 CharacteristicsDataFloat::* fraction;
};

constexpr std::array kCharacteristics{
    // The order is that of `SingleCharacteristicType` and of the saved tags.
    Characteristic{"attack", &CharacteristicsData::attack, &CharacteristicsDataFloat::attack},
    Characteristic{"health", &CharacteristicsData::health, &CharacteristicsDataFloat::health},
    Characteristic{"defense", &CharacteristicsData::defense, &CharacteristicsDataFloat::defense},
    Characteristic{"initiative", &CharacteristicsData::initiative, &CharacteristicsDataFloat::initiative},
    Characteristic{"piercing", &CharacteristicsData::piercing, &CharacteristicsDataFloat::piercing},
    Characteristic{"critRate", &CharacteristicsData::critRate, &CharacteristicsDataFloat::critRate},
    Characteristic{"critAvoidance", &CharacteristicsData::critAvoidance, &CharacteristicsDataFloat::critAvoidance},
    Characteristic{"critDamage", &CharacteristicsData::critDamage, &CharacteristicsDataFloat::critDamage},
    Characteristic{"dodge", &CharacteristicsData::dodge, &CharacteristicsDataFloat::dodge},
    Characteristic{"accuracy", &CharacteristicsData::accuracy, &CharacteristicsDataFloat::accuracy},
    Characteristic{"resistance", &CharacteristicsData::resistance, &CharacteristicsDataFloat::resistance},
    Characteristic{"tenacity", &CharacteristicsData::tenacity, &CharacteristicsDataFloat::tenacity},
    Characteristic{"toxicImmunity", &CharacteristicsData::toxicImmunity, &CharacteristicsDataFloat::toxicImmunity},
    Characteristic{"dischargeImmunity", &CharacteristicsData::dischargeImmunity,
                   &CharacteristicsDataFloat::dischargeImmunity},
    Characteristic{"burningImmunity", &CharacteristicsData::burningImmunity,
                   &CharacteristicsDataFloat::burningImmunity},
};

const Characteristic& Of(SingleCharacteristicType type) {
    const auto index = static_cast<std::size_t>(type);
    if (index >= kCharacteristics.size()) throw std::out_of_range("type");
    return kCharacteristics[index];
}

const LevelCharacteristicsData* FindLastWithLevel(const List<Owned<LevelCharacteristicsData>>& rows, int level) {
    const LevelCharacteristicsData* found = nullptr;
    for (const auto& row : rows)
        if (row->level == level) found = &*row;
    return found;
}

} // namespace

int& CharacteristicsData::operator[](SingleCharacteristicType type) { return this->*Of(type).whole; }
int CharacteristicsData::operator[](SingleCharacteristicType type) const { return this->*Of(type).whole; }

std::vector<NamedCharacteristic> CharacteristicsData::GetAllCharacteristics() const {
    std::vector<NamedCharacteristic> all;
    for (const Characteristic& each : kCharacteristics) all.push_back({each.name, this->*each.whole});
    all.push_back({"armorRegenPerWave", armorRegenPerWave});
    return all;
}

std::vector<NamedCharacteristic> CharacteristicsData::GetPositiveCharacteristics() const {
    std::vector<NamedCharacteristic> positive = GetAllCharacteristics();
    std::erase_if(positive, [](const NamedCharacteristic& each) { return each.value <= 0; });
    return positive;
}

int CharacteristicsData::GetValueByName(std::string_view name) const {
    for (const Characteristic& each : kCharacteristics)
        if (each.name == name) return this->*each.whole;
    return name == "armorRegenPerWave" ? armorRegenPerWave : 0;
}

CharacteristicsData CharacteristicsData::operator+(const CharacteristicsData& other) const {
    CharacteristicsData sum;
    for (const auto& [name, whole, fraction] : kCharacteristics) sum.*whole = WrappingAdd(this->*whole, other.*whole);
    return sum;
}

CharacteristicsData CharacteristicsData::operator-(const CharacteristicsData& other) const {
    CharacteristicsData difference;
    for (const auto& [name, whole, fraction] : kCharacteristics)
        difference.*whole = WrappingSubtract(this->*whole, other.*whole);
    return difference;
}

CharacteristicsDataFloat CharacteristicsData::ToFloat() const {
    CharacteristicsDataFloat result;
    for (const auto& [name, whole, fraction] : kCharacteristics) result.*fraction = this->*whole;
    return result;
}

void CharacteristicsData::ApplyTeamBonus(Fix64 bonus) {
    for (int* value : {&attack, &defense, &health}) *value = (*value * (1 + bonus)).FloorToInt();
}

CharacteristicsDataFloat CharacteristicsDataFloat::FromSingle(SingleCharacteristicType type, Fix64 value) {
    CharacteristicsDataFloat result;
    result[type] = value;
    return result;
}

Fix64& CharacteristicsDataFloat::operator[](SingleCharacteristicType type) { return this->*Of(type).fraction; }
Fix64 CharacteristicsDataFloat::operator[](SingleCharacteristicType type) const { return this->*Of(type).fraction; }

CharacteristicsDataFloat CharacteristicsDataFloat::operator+(const CharacteristicsDataFloat& other) const {
    CharacteristicsDataFloat sum;
    for (const auto& [name, whole, fraction] : kCharacteristics) sum.*fraction = this->*fraction + other.*fraction;
    return sum;
}

CharacteristicsDataFloat CharacteristicsDataFloat::operator/(int divisor) const {
    CharacteristicsDataFloat quotient;
    for (const auto& [name, whole, fraction] : kCharacteristics) quotient.*fraction = this->*fraction / divisor;
    return quotient;
}

CharacteristicsDataFloat CharacteristicsDataFloat::operator*(int factor) const {
    CharacteristicsDataFloat product;
    for (const auto& [name, whole, fraction] : kCharacteristics) product.*fraction = this->*fraction * factor;
    return product;
}

CharacteristicsData CharacteristicsDataFloat::ToInt() const {
    CharacteristicsData result;
    for (const auto& [name, whole, fraction] : kCharacteristics) result.*whole = (this->*fraction).CeilToInt();
    return result;
}

CharacteristicsData GetForLevel(const List<Owned<LevelCharacteristicsData>>& rows, int levelIndex, int levelsDelta) {
    const LevelCharacteristicsData& last = *rows.Last();
    const int level = levelIndex + levelsDelta;
    if (level < 0 || level > last.level)
        throw LevelOutOfRangeException(level, levelsDelta, 0, last.level, "Get CharacteristicsData");
    if (level == last.level) return last.characteristics;
    if (const auto* exact = FindLastWithLevel(rows, level)) return exact->characteristics;

    for (int i = 0; i + 1 < rows.Size(); ++i) {
        const LevelCharacteristicsData &low = *rows[i], &high = *rows[i + 1];
        if (level <= low.level || level > high.level) continue;
        // The quotient is truncated and the product is rounded up, so two levels may gain more than twice as much as
        // one level. Values that do not grow are skipped: battles call this very often, and most values of a module are
        // 0.
        CharacteristicsData between;
        for (const auto& [name, whole, fraction] : kCharacteristics) {
            const int start = low.characteristics.*whole;
            const int growth = WrappingSubtract(high.characteristics.*whole, start);
            between.*whole =
                growth == 0
                    ? start
                    : WrappingAdd(start, (Fix64(growth) / (high.level - low.level) * (level - low.level)).CeilToInt());
        }
        return between;
    }
    return {}; // below the first row
}

void CharacteristicsData::Describe(Record<CharacteristicsData>& record) {
    int tag = 0;
    for (const auto& [name, whole, fraction] : kCharacteristics) record.Member(++tag, name, whole);
    record.Member(16, "armorRegenPerWave", &CharacteristicsData::armorRegenPerWave).BeforeVersion(16);
}

void LevelCharacteristicsData::Describe(Record<LevelCharacteristicsData>& record) {
    record.Member(1, "Level", &LevelCharacteristicsData::level);
    record.Member(2, "Characteristics", &LevelCharacteristicsData::characteristics);
}

} // namespace vettle

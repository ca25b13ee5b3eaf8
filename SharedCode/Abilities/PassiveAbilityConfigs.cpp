#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

template <class Level>
static Poly<PassiveAbilityDefinition> MakeDefinition(const List<Poly<PassiveAbilityLevel>>& levels) {
    PassiveAbilityDefinitionOf<Level> definition;
    definition.levels = Empty;
    for (const Poly<PassiveAbilityLevel>& level : levels) {
        if (!level.As<Level>()) throw std::bad_cast();
        definition.levels.Add(*level.As<Level>());
    }
    return definition;
}

using Levels = List<Poly<PassiveAbilityLevel>>;
Poly<PassiveAbilityDefinition> BerserkLevel::CreateDefinition(const Levels& levels) const {
    return MakeDefinition<BerserkLevel>(levels);
}
Poly<PassiveAbilityDefinition> CataclysmLevel::CreateDefinition(const Levels& levels) const {
    return MakeDefinition<CataclysmLevel>(levels);
}
Poly<PassiveAbilityDefinition> ResurgentLevel::CreateDefinition(const Levels& levels) const {
    return MakeDefinition<ResurgentLevel>(levels);
}

void PassiveAbilityConfig::Describe(Record<PassiveAbilityConfig>& record) {
    record.Member(1, "AbilityId", &PassiveAbilityConfig::abilityId);
    record.Member(2, "Definition", &PassiveAbilityConfig::definition);
    record.Member(3, "StaticDataAddressableKey", &PassiveAbilityConfig::staticDataAddressableKey);
    record.Key(&PassiveAbilityConfig::abilityId);
}

void BerserkLevel::Describe(Record<BerserkLevel>& record) {
    record.Code(1);
    record.Member(1, "TriggerHpPercent", &BerserkLevel::triggerHpPercent);
    record.Member(2, "AtkBonusPercent", &BerserkLevel::atkBonusPercent);
    record.Member(3, "DurationTurns", &BerserkLevel::durationTurns);
    record.Member(4, "CooldownTurns", &BerserkLevel::cooldownTurns);
}

void CataclysmLevel::Describe(Record<CataclysmLevel>& record) {
    record.Code(3);
    record.Member(1, "DamageMinPercent", &CataclysmLevel::damageMinPercent);
    record.Member(2, "DamageMaxPercent", &CataclysmLevel::damageMaxPercent);
}

void ResurgentLevel::Describe(Record<ResurgentLevel>& record) {
    record.Code(2);
    record.Member(1, "ChancePercent", &ResurgentLevel::chancePercent);
    record.Member(2, "ReviveHpMinPercent", &ResurgentLevel::reviveHpMinPercent);
    record.Member(3, "ReviveHpMaxPercent", &ResurgentLevel::reviveHpMaxPercent);
}

template <class Level> void PassiveAbilityDefinitionOf<Level>::Describe(Record<PassiveAbilityDefinitionOf>& record) {
    const RecordTable& level = TableOf<Level>();
    record.Name(level.name.substr(0, level.name.find("Level")) + "PassiveAbilityDefinition").Code(level.code);
    record.Member(1, "Levels", &PassiveAbilityDefinitionOf::levels).DeclaredBy("PassiveAbilityDefinition`1");
}
template struct PassiveAbilityDefinitionOf<BerserkLevel>;
template struct PassiveAbilityDefinitionOf<CataclysmLevel>;
template struct PassiveAbilityDefinitionOf<ResurgentLevel>;

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AssetKeyId;
struct BerserkLevel;
struct CataclysmLevel;
struct ResurgentLevel;

// All levels of a passive ability. Each subclass is one kind of ability.
struct PassiveAbilityDefinition : Polymorphic {
    // Add each new kind here. The compiler then names the code that the kind lacks.
    using AnyLevel = std::variant<const BerserkLevel*, const CataclysmLevel*, const ResurgentLevel*>;

    virtual int LevelsCount() const = 0;
    virtual AnyLevel GetLevel(int level) const = 0; // counted from 1
};
struct PassiveAbilityLevel : Polymorphic {
    // Creates a definition from these levels. Throws if one of them is of another kind than this level.
    virtual Poly<PassiveAbilityDefinition> CreateDefinition(const List<Poly<PassiveAbilityLevel>>& levels) const = 0;
};

struct PassiveAbilityConfig {
    PassiveAbilityId abilityId;
    Poly<PassiveAbilityDefinition> definition;
    Owned<AssetKeyId> staticDataAddressableKey;

    int LevelsCount() const { return definition ? definition->LevelsCount() : 0; }

    static void Describe(Record<PassiveAbilityConfig>& record);
};

struct BerserkLevel final : PassiveAbilityLevel {
    Fix64 triggerHpPercent;
    Fix64 atkBonusPercent;
    int durationTurns = 0;
    int cooldownTurns = 0;

    Poly<PassiveAbilityDefinition> CreateDefinition(const List<Poly<PassiveAbilityLevel>>& levels) const override;
    static void Describe(Record<BerserkLevel>& record);
};

struct CataclysmLevel final : PassiveAbilityLevel {
    Fix64 damageMinPercent;
    Fix64 damageMaxPercent;

    Poly<PassiveAbilityDefinition> CreateDefinition(const List<Poly<PassiveAbilityLevel>>& levels) const override;
    static void Describe(Record<CataclysmLevel>& record);
};

struct ResurgentLevel final : PassiveAbilityLevel {
    Fix64 chancePercent;
    Fix64 reviveHpMinPercent;
    Fix64 reviveHpMaxPercent;

    Poly<PassiveAbilityDefinition> CreateDefinition(const List<Poly<PassiveAbilityLevel>>& levels) const override;
    static void Describe(Record<ResurgentLevel>& record);
};

template <class Level> struct PassiveAbilityDefinitionOf final : PassiveAbilityDefinition {
    List<Owned<Level>> levels;

    int LevelsCount() const override { return levels.Size(); }
    AnyLevel GetLevel(int level) const override { return &*levels[level - 1]; }
    static void Describe(Record<PassiveAbilityDefinitionOf>& record);
};
using BerserkPassiveAbilityDefinition = PassiveAbilityDefinitionOf<BerserkLevel>;
using CataclysmPassiveAbilityDefinition = PassiveAbilityDefinitionOf<CataclysmLevel>;
using ResurgentPassiveAbilityDefinition = PassiveAbilityDefinitionOf<ResurgentLevel>;

} // namespace vettle

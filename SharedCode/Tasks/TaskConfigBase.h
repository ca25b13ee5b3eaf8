// The configuration of a task defines what the task counts. Each task keeps its own copy, so that its rules stay when
// designers change theirs.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Tasks/TaskModifiers.h"

namespace vettle {

VETTLE_ENUM(TaskType, ParticipateNBattles = 0, WinNBattles, DealNDamage, UpgradeModuleToLevelN,
            UpgradeModuleLevelNTimes, UpgradeModuleToRankN, UpgradeModuleRankNTimes, UnlockNNewModules = 8,
            EquipNModules, BuildNNewRobots, EarnAFreeBundleInTheShopNTimes, SpendNCurrency, FabricateItemsNTimes,
            DailyLoginNTimes, CompleteNLevels, CompleteNTasks, CompleteDailyStreakNTimes, UseAttackAbilityNTimes,
            UseAttackAbilityNTimesOnEnemyType, UseHealAbilityNTimes, WinNTimesWithoutLosingRobots = 22,
            WinNTimesWithoutUsingHealAbilities, WinNTimesWithFullRobotHealth, WinNTimesUsingXRobots, KillNEnemies,
            KillNEnemiesOfType, KillEnemiesSimultaneouslyNTimes, HealNHP, HealNHPUsingModule, DealNDamageToEnemyType,
            DealNDamageUsingModule, DealNDamageByElement, DealNDamageByElementToEnemyType, DealNDamageByEffect,
            DealNDamageByEffectToEnemyType, DealNDamageByCrit, DealNDamageByCritToEnemyType,
            DealNDamageByCritUsingModule, IdleIncomeIncreaseLevelNTimes, IdleIncomeClaimRewardsNTimes);

struct TaskModifierValue {
    TaskModifierKind kind;
    int value;

    bool IsAny() const { return RuleOf(kind).hasAny && value == 0; }
    bool operator==(const TaskModifierValue&) const = default;
};

struct TaskConfigBase : Polymorphic {
    virtual TaskType Type() const = 0;
    // The possible modifiers, in their saved order.
    virtual std::span<const TaskModifierKind> Modifiers() const { return {}; }
    // empty if the designer has not set this modifier
    virtual std::optional<int> ValueOf(TaskModifierKind) const { return {}; }
    virtual void SetModifier(TaskModifierValue modifier);

    // Mandatory modifiers are part of what is counted, additional ones are further conditions. Both come in the order
    // in which texts name them. Modifiers without a value are left out.
    std::vector<TaskModifierValue> MandatoryModifiers() const;
    std::vector<TaskModifierValue> AdditionalModifiers() const;

    int InitialProgress() const { return Type() == TaskType::DailyLoginNTimes ? 1 : 0; }
    bool IsScoped() const; // true if the progress restarts with each battle
    std::optional<std::string> FindProblem() const;
    std::string AnalyticsInfo() const; // such as "DealNDamageToEnemyType:EnemyType:Boss;"
};

template <class Value> struct WithModifier {
    Owned<TaskModifier<Value>> modifier;

    std::optional<int> Get() const {
        return modifier.IsNull() ? std::nullopt : std::optional(static_cast<int>(modifier->value));
    }
};

// Each kind of task has its own type, because a class has only one type code. The template arguments define its
// members.
template <TaskType type, class... Values> struct TaskConfigOf final : TaskConfigBase, WithModifier<Values>... {
    static constexpr TaskType kType = type;
    static constexpr std::array<TaskModifierKind, sizeof...(Values)> kinds{KindOf(Values())...};

    TaskType Type() const override { return type; }
    std::span<const TaskModifierKind> Modifiers() const override { return kinds; }
    std::optional<int> ValueOf(TaskModifierKind kind) const override {
        std::optional<int> value;
        ((KindOf(Values()) == kind && (value = WithModifier<Values>::Get())), ...);
        return value;
    }
    void SetModifier(TaskModifierValue set) override {
        const bool isSet = ((KindOf(Values()) == set.kind && (SetValue<Values>(set.value), true)) || ...);
        if (!isSet) TaskConfigBase::SetModifier(set);
    }

    static void Describe(Record<TaskConfigOf>& record);

private:
    template <class Value> void SetValue(int value) {
        WithModifier<Value>::modifier = TaskModifier<Value>{static_cast<Value>(value)};
    }
};

struct EarnAFreeBundleInTheShopNTimesTaskConfig final : TaskConfigBase {
    static constexpr TaskType kType = TaskType::EarnAFreeBundleInTheShopNTimes;
    List<OfferId> freeOfferIds; // empty: any free bundle counts

    TaskType Type() const override { return kType; }
    static void Describe(Record<EarnAFreeBundleInTheShopNTimesTaskConfig>& record);
};

} // namespace vettle

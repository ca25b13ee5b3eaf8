// Modifiers narrow a task, for example to battles of one mode or to modules of one rarity. Each kind of modifier has
// its own enum. If the enum has an `Any`, its value is 0 and it accepts everything.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Tasks/TaskEnums.h"

namespace vettle {

enum class TaskModifierKind {
    GameMode,
    BattleCount,
    EnemyType,
    ModuleType,
    ModuleRarity,
    ChestType,
    RobotsCount,
    ElementType,
    EffectType,
    CurrencyType,
    FeatureWithLevels,
    FeatureWithTasks
};
inline constexpr int kTaskModifierKinds = 12;

constexpr TaskModifierKind KindOf(GameMode) { return TaskModifierKind::GameMode; }
constexpr TaskModifierKind KindOf(BattleCount) { return TaskModifierKind::BattleCount; }
constexpr TaskModifierKind KindOf(EnemyType) { return TaskModifierKind::EnemyType; }
constexpr TaskModifierKind KindOf(TaskModuleType) { return TaskModifierKind::ModuleType; }
constexpr TaskModifierKind KindOf(ModuleRarity) { return TaskModifierKind::ModuleRarity; }
constexpr TaskModifierKind KindOf(ChestType) { return TaskModifierKind::ChestType; }
constexpr TaskModifierKind KindOf(RobotsCount) { return TaskModifierKind::RobotsCount; }
constexpr TaskModifierKind KindOf(TasksElementType) { return TaskModifierKind::ElementType; }
constexpr TaskModifierKind KindOf(TasksEffectType) { return TaskModifierKind::EffectType; }
constexpr TaskModifierKind KindOf(CurrenciesSupportedByTasks) { return TaskModifierKind::CurrencyType; }
constexpr TaskModifierKind KindOf(FeaturesWithLevels) { return TaskModifierKind::FeatureWithLevels; }
constexpr TaskModifierKind KindOf(FeaturesWithTasks) { return TaskModifierKind::FeatureWithTasks; }

struct TaskModifierRule {
    TaskModifierKind kind;
    const char* keyword; // in cells of tables
    const char* member;  // its name as a member of configurations
    bool hasAny;
    const EnumNames& (*names)();

    std::string_view Name() const { // the name of its value in saved data and analytics
        return std::string_view(member).substr(0, std::string_view(member).find("TaskModifier"));
    }
    std::string ClassName() const { return std::string(keyword) + "TaskModifier"; }
};
const TaskModifierRule& RuleOf(TaskModifierKind kind);

// A modifier in the saved configuration of a task.
template <class Value> struct TaskModifier {
    Value value{};

    static void Describe(Record<TaskModifier>& record);
};

} // namespace vettle

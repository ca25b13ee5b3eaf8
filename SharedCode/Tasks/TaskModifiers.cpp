#include "SharedCode/Tasks/TaskModifiers.h"

#include "Platform/Records/Record.h"

namespace vettle {

template <class Value> static const EnumNames& Names() { return NamesOf(Value()); }

static constexpr std::array kModifierRules{
    TaskModifierRule{TaskModifierKind::GameMode, "GameMode", "GameModeTaskModifier", true, &Names<GameMode>},
    TaskModifierRule{TaskModifierKind::BattleCount, "BattleCount", "BattleCountTaskModifier", true,
                     &Names<BattleCount>},
    TaskModifierRule{TaskModifierKind::EnemyType, "EnemyType", "EnemyTypeTaskModifier", true, &Names<EnemyType>},
    TaskModifierRule{TaskModifierKind::ModuleType, "ModuleType", "ModuleTypeTaskModifier", true,
                     &Names<TaskModuleType>},
    TaskModifierRule{TaskModifierKind::ModuleRarity, "ModuleRarity", "ModuleRarityTaskModifier", true,
                     &Names<ModuleRarity>},
    TaskModifierRule{TaskModifierKind::ChestType, "ChestType", "ChestTypeTaskModifier", true, &Names<ChestType>},
    TaskModifierRule{TaskModifierKind::RobotsCount, "RobotsCount", "RobotsCountTaskModifier", true,
                     &Names<RobotsCount>},
    TaskModifierRule{TaskModifierKind::ElementType, "ElementType", "ElementTypeTaskModifier", false,
                     &Names<TasksElementType>},
    TaskModifierRule{TaskModifierKind::EffectType, "EffectType", "EffectTypeTaskModifier", false,
                     &Names<TasksEffectType>},
    TaskModifierRule{TaskModifierKind::CurrencyType, "CurrencyType", "CurrencyTypeTaskModifier", false,
                     &Names<CurrenciesSupportedByTasks>},
    TaskModifierRule{TaskModifierKind::FeatureWithLevels, "FeatureWithLevels", "FeatureTaskModifier", false,
                     &Names<FeaturesWithLevels>},
    TaskModifierRule{TaskModifierKind::FeatureWithTasks, "FeatureWithTasks", "FeatureTaskModifier", false,
                     &Names<FeaturesWithTasks>},
};
static_assert(kModifierRules.size() == kTaskModifierKinds);

const TaskModifierRule& RuleOf(TaskModifierKind kind) { return kModifierRules.at(static_cast<std::size_t>(kind)); }

template <class Value> void TaskModifier<Value>::Describe(Record<TaskModifier>& record) {
    const TaskModifierRule& rule = RuleOf(KindOf(Value()));
    record.Name(rule.ClassName());
    static const std::string name(rule.Name()); // static, because the table keeps a pointer to it
    record.Member(1, name.c_str(), &TaskModifier::value);
}
template struct TaskModifier<GameMode>;
template struct TaskModifier<BattleCount>;
template struct TaskModifier<EnemyType>;
template struct TaskModifier<TaskModuleType>;
template struct TaskModifier<ModuleRarity>;
template struct TaskModifier<ChestType>;
template struct TaskModifier<RobotsCount>;
template struct TaskModifier<TasksElementType>;
template struct TaskModifier<TasksEffectType>;
template struct TaskModifier<CurrenciesSupportedByTasks>;
template struct TaskModifier<FeaturesWithLevels>;
template struct TaskModifier<FeaturesWithTasks>;

} // namespace vettle

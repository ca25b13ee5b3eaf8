#include "Services/Player/TaskDescriptions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/StaticData/GameData.h"
#include "Services/Texts/LocalizationService.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct TaskDescriptionsTest : testing::Test {
    TaskDescriptionsTest() { backend.language = ReadLanguage("en"); }

    static Poly<TaskConfigBase> Make(TaskType type, const std::vector<TaskModifierValue>& modifiers) {
        Poly<TaskConfigBase> config = RuleOf(type).make();
        for (const TaskModifierValue& modifier : modifiers) config->SetModifier(modifier);
        return config;
    }
    TaskDescription Describe(const Poly<TaskConfigBase>& config) const {
        return DescribeTask(TaskModelBase(config, 5), data, texts);
    }

    Loop loop;
    Stage stage{loop};
    TestBackend backend;
    LocalizationService texts{backend};
    const TasksAndModifiersStaticData data = ReadGameData()->Get<TasksAndModifiersStaticData>();
};

template <class Value> TaskModifierValue Modifier(Value value) { return {KindOf(value), static_cast<int>(value)}; }

TEST_F(TaskDescriptionsTest, NameTheGoalAndThePlace) {
    struct Case {
        TaskType type;
        std::vector<TaskModifierValue> modifiers;
        const char* text;
        const char* icon;
    };
    const Case cases[]{
        {TaskType::WinNBattles, {}, "Win <5> battles", "trophy brass"},
        {TaskType::WinNBattles, {Modifier(GameMode::Any)}, "Win <5> battles", "trophy brass"},
        {TaskType::DealNDamage,
         {Modifier(GameMode::Saga), Modifier(BattleCount::InOneBattle)},
         "Deal <5> damage in one battle in the campaign",
         "sword bad"},
        {TaskType::DealNDamageByElementToEnemyType,
         {Modifier(TasksElementType::Fire), Modifier(EnemyType::Boss), Modifier(GameMode::Tournament)},
         "Deal <5> damage with fire to bosses in the league",
         "element_fire"},
        {TaskType::UpgradeModuleLevelNTimes,
         {Modifier(ModuleRarity::Rare), Modifier(TaskModuleType::Head)},
         "Level up rare head modules <5>×",
         "module_head"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        std::string expected = c.text;
        expected.replace(expected.find("<5>"), 3, "<color=#F2A33C>5</color>");
        const TaskDescription description = Describe(Make(c.type, c.modifiers));
        EXPECT_EQ(description.text, expected);
        EXPECT_EQ(description.icon, SpriteId(c.icon));
    }
}

// Each task that the tables allow has a text and an icon.
TEST_F(TaskDescriptionsTest, CoverAllTaskTypesAndModifiers) {
    for (const TaskRule& rule : TaskRules()) {
        SCOPED_TRACE(ToName(rule.type));
        std::vector<TaskModifierValue> first;
        for (const TaskModifierKind kind : rule.make()->Modifiers()) {
            first.push_back({kind, RuleOf(kind).hasAny ? 1 : 0});
            for (const EnumNames::Entry& value : RuleOf(kind).names().entries) {
                std::vector<TaskModifierValue> modifiers = first;
                modifiers.back().value = value.value;
                const Poly<TaskConfigBase> config = Make(rule.type, modifiers);
                if (config->FindProblem()) continue;
                const TaskDescription description = Describe(config);
                EXPECT_EQ(description.text.find("feature_task"), std::string::npos) << description.text;
                EXPECT_EQ(description.text.find('{'), std::string::npos) << description.text;
                EXPECT_FALSE(description.icon.IsNull());
            }
        }
    }
}

TEST_F(TaskDescriptionsTest, ShowNoProgressForAnUnfinishedSingleBattleTask) {
    Poly<TaskConfigBase> config = RuleOf(TaskType::DealNDamage).make();
    config->SetModifier(Modifier(BattleCount::InOneBattle));
    TaskModelBase task(config, 5);
    task.progress = 3;
    EXPECT_EQ(GetProgressForView(task), 0);
    task.progress = 5;
    EXPECT_EQ(GetCompletionPercentageForView(task), 1);
    EXPECT_EQ(GetCompletionPercentageForView(TaskModelBase(RuleOf(TaskType::WinNBattles).make(), 0)), 0);
}

} // namespace
} // namespace vettle

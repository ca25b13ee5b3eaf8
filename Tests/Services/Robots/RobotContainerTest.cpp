#include "Services/Robots/RobotContainer.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using enum ElementType;

struct ModuleStats {
    ModuleTemplateId id;
    ModuleType type{};
    ElementType element{};
    int attack = 0; // at level 0; ten times as much at level 10
    int energy = 0;
    int health = 0;
};

struct RobotContainerTest : testing::Test {
    void Configure(std::initializer_list<ModuleStats> modules) {
        for (const ModuleStats& stats : modules) {
            config->moduleCharacteristics.Add(
                {stats.id,
                 {LevelCharacteristicsData{0, {.attack = stats.attack, .health = stats.health}},
                  LevelCharacteristicsData{10, {.attack = 10 * stats.attack, .armorRegenPerWave = 3}}}});
            config->moduleRanks.Add({stats.id, {RankData{stats.energy, 0}}});
            config->moduleMilestones.Add({stats.id, {ModuleMilestoneData{3, 50}, ModuleMilestoneData{6, 80}}});
            ModuleSharedData module;
            module.templateId = stats.id;
            module.type = stats.type;
            module.element = stats.element;
            module.characteristics = ConfigRef<ModuleCharacteristicsConfig>(stats.id);
            module.ranks = ConfigRef<ModuleRankConfig>(stats.id);
            module.milestones = ConfigRef<ModuleMilestonesConfig>(stats.id);
            config->modulesConfig.Add(module);
        }
        ConfigValidationResult problems;
        config->Link(problems);
    }
    std::shared_ptr<ModuleContainer> Make(const ModuleTemplateId& id, int level = 0,
                                          const ModuleStaticData* look = nullptr) const {
        const Owned<ModuleSaveData> data(ModuleSaveData{.level = level, .sharedData = config->modulesConfig.Find(id)});
        return std::make_shared<ModuleContainer>(data, *config, look);
    }
    RobotContainer MakeRobot(std::initializer_list<ModuleTemplateId> modules) const {
        RobotContainer robot(Make("bones"), Owned<RobotSaveData>(New));
        for (const ModuleTemplateId& id : modules) robot.modules.push_back(Make(id));
        return robot;
    }

    std::shared_ptr<SharedGameConfig> config = std::make_shared<SharedGameConfig>();
};

TEST_F(RobotContainerTest, AppliesEffectsToTheCharacteristicsInOrder) {
    Configure({{.id = "bones", .type = ModuleType::Skeleton, .attack = 100}, {.id = "fist", .attack = 20}});
    RobotContainer robot = MakeRobot({"fist", "fist", "fist", "fist", "fist"});
    robot.nerf = 0.25f;
    robot.pump = 7;
    EXPECT_EQ(robot.GetCharacteristics(), CharacteristicsData{.attack = 157});
    robot.berserkAttack = 0.5f;
    robot.targeting = -1; // no effect
    EXPECT_EQ(robot.GetCharacteristics().attack, 235);
    robot.squadElementBonus = Fix64::Ratio(1, 10);
    EXPECT_EQ(robot.GetCharacteristics().attack, 235);
    robot.isInSquad = true;
    EXPECT_EQ(robot.GetCharacteristics().attack, 258);
    EXPECT_EQ(robot.GetBaseCharacteristics().attack, 200);
}

TEST_F(RobotContainerTest, APreviewShowsOtherLevels) {
    Configure({{.id = "bones", .type = ModuleType::Skeleton, .attack = 100}, {.id = "fist", .attack = 20}});
    const RobotContainer robot = MakeRobot({"fist"});
    const LevelOverrides overrides{{{"fist", {.levelOverrideDiff = 10}}}};
    EXPECT_EQ(robot.GetCharacteristics(overrides).attack, 300);
    EXPECT_EQ(robot.GetCharacteristics().attack, 120);
}

TEST_F(RobotContainerTest, CalculatesTotalsWithAReplacedModule) {
    Configure({{.id = "bones", .type = ModuleType::Skeleton, .health = 100},
               {.id = "hat", .type = ModuleType::Head, .health = 20},
               {.id = "helmet", .type = ModuleType::Head, .health = 50},
               {.id = "boots", .type = ModuleType::Legs, .health = 3}});
    const RobotContainer robot = MakeRobot({"hat", "boots"});
    EXPECT_EQ(robot.GetTotalHpWithModule(*Make("helmet")), 153);
    EXPECT_EQ(robot.GetTotalHpWithModule(*Make("bones")), 223) << "the robot's own skeleton still counts";
}

TEST_F(RobotContainerTest, HasTheElementThatEnoughModulesShare) {
    Configure({{.id = "fire", .element = Fire}, {.id = "water", .element = Water}, {.id = "earth", .element = Earth}});
    struct Case {
        ModuleTemplateId skeleton;
        std::vector<ModuleTemplateId> modules;
        ElementType element, most;
        int count;
    };
    for (const Case& c : {Case{"fire", {"fire", "fire", "fire", "fire", "water"}, Fire, Fire, 5},
                          Case{"fire", {"fire", "water", "fire", "fire"}, Fire, Fire, 4},
                          Case{"water", {"fire", "fire", "fire", "water", "water"}, None, Fire, 3},
                          // The first element with two modules counts.
                          Case{"earth", {"fire", "fire", "earth"}, None, Fire, 2},
                          Case{"earth", {"earth", "fire", "fire"}, None, Earth, 2}}) {
        RobotContainer robot(Make(c.skeleton), Owned<RobotSaveData>(New));
        for (const ModuleTemplateId& id : c.modules) robot.modules.push_back(Make(id));
        const RobotElements elements = robot.CountRobotElements();
        EXPECT_EQ(robot.GetElementType(), c.element);
        EXPECT_EQ(elements.maxSameElementType, c.most);
        EXPECT_EQ(elements.maxSameElementCount, c.count);
    }
}

TEST_F(RobotContainerTest, ADefaultModuleOnlyFillsItsSlot) {
    Configure({{.id = "bones", .type = ModuleType::Skeleton, .energy = 30},
               {.id = "head", .type = ModuleType::Head, .energy = -10},
               {.id = "legs", .type = ModuleType::Legs, .energy = 8}});
    ModuleStaticData bare;
    bare.isDefault = true;
    RobotContainer robot = MakeRobot({"head"});
    robot.modules.push_back(Make("legs", 0, &bare));
    EXPECT_EQ(robot.CountInstalledModules(), 2);
    EXPECT_EQ(robot.GetModuleOrSkeleton(ModuleType::Legs), nullptr);
    EXPECT_EQ(robot.GetInstalledModuleContainerByType(ModuleType::Legs), robot.modules[1]);
    EXPECT_EQ(robot.GetModuleOrSkeleton(ModuleType::Skeleton), robot.skeletonModule);
    EXPECT_EQ(robot.GetAvailableEnergy(), 30);
    EXPECT_EQ(robot.GetUsedEnergy(), 10);
    robot.modules.erase(robot.modules.begin());
    EXPECT_FALSE(robot.HasEquippedModules());
}

TEST_F(RobotContainerTest, AnEnemyHasTheElementAndIconThatWereSet) {
    const LevelCharacteristics strength{LevelCharacteristicsData{0, {.attack = 5}},
                                        LevelCharacteristicsData{3, {.attack = 11}}};
    RobotContainer enemy(std::make_shared<ModuleContainer>(strength, 3, *config, nullptr), Owned<RobotSaveData>(New));
    EXPECT_EQ(enemy.GetCharacteristics().attack, 11);
    EXPECT_EQ(enemy.skeletonModule->GetUiModuleRankIndex(), 1);
    EXPECT_TRUE(enemy.skeletonModule->IsMaxLevelReached());
    EXPECT_EQ(enemy.CountInstalledModules(), 0);
    enemy.enemyElement = Water;
    enemy.enemyIcon = "rat";
    EXPECT_EQ(enemy.GetElementType(), Water);
    EXPECT_EQ(enemy.CountInstalledModules(), config->powerConstants->elementSetSix);
    EXPECT_EQ(enemy.GetRobotIcon(), "rat");
    const AbilityConfig bite;
    EXPECT_EQ(enemy.GetAbilityModule(AbilityContainer(bite, nullptr, 0)), nullptr);
}

TEST_F(RobotContainerTest, FindsTheReachedAndTheNextMilestone) {
    Configure({{.id = "head", .type = ModuleType::Head}});
    struct Case {
        int level, reached, next; // 0: none
    };
    for (const Case& c : {Case{2, 0, 3}, Case{3, 3, 6}, Case{5, 3, 6}, Case{6, 6, 0}}) {
        SCOPED_TRACE(c.level);
        const auto module = Make("head", c.level);
        const ModuleMilestoneData* const reached = module->GetMilestone();
        const ModuleMilestoneData* const next = module->TryGetNextMilestone();
        EXPECT_EQ(reached ? reached->level : 0, c.reached);
        EXPECT_EQ(next ? next->level : 0, c.next);
    }
}

TEST_F(RobotContainerTest, ListsBuffsBeforeAttacks) {
    AbilityConfig attack, buff;
    attack.skillType = SkillType::Attack;
    buff.skillType = SkillType::Buff;
    const auto make = [](const AbilityConfig& ability) {
        return std::make_shared<AbilityContainer>(ability, nullptr, 0);
    };
    const AbilityContainers skills{make(attack), make(buff), make(attack)};
    Configure({{.id = "bones", .type = ModuleType::Skeleton}});
    RobotContainer robot = MakeRobot({});
    robot.UpdateSkills(skills);
    EXPECT_EQ(robot.GetSkills(), AbilityContainers({skills[1], skills[0], skills[2]}));
    EXPECT_EQ(robot.currentAbilityContainer, skills[0]);
    robot.currentAbilityContainer = skills[2];
    robot.UpdateSkills({}); // a robot keeps its last abilities
    EXPECT_EQ(robot.GetSkills().size(), 3);
    EXPECT_EQ(robot.currentAbilityContainer, skills[1]);
}

TEST_F(RobotContainerTest, EnoughArtifactsOfASetGrantItsPassiveAbility) {
    config->passiveAbilitiesConfig.Add({"rage", nullptr, nullptr});
    ArtifactSetConfig set;
    set.passiveAbility = ConfigRef<PassiveAbilityConfig>("rage");
    set.abilityUnlockRequirements = {SetBonusUnlockRequirement{2}, SetBonusUnlockRequirement{4}};
    for (const char* id : {"berserk", "guard"}) {
        set.setId = id;
        config->artifactSetsConfig.Add(set);
    }
    Configure({{.id = "bones", .type = ModuleType::Skeleton}});
    ArtifactItem berserk, guard;
    berserk.setConfig = config->artifactSetsConfig.Find("berserk");
    guard.setConfig = config->artifactSetsConfig.Find("guard");
    RobotSaveData saved;
    saved.chipArtifact = guard;
    saved.pumpArtifact = saved.plateArtifact = saved.opticArtifact = berserk;
    const auto grants = [&] {
        return RobotContainer(Make("bones"), Owned<RobotSaveData>(saved)).GetPassiveAbilityGrants();
    };
    ASSERT_EQ(grants().size(), 1u);
    EXPECT_EQ(grants()[0].level, 1);
    saved.chipArtifact = berserk;
    ASSERT_EQ(grants().size(), 1u);
    EXPECT_EQ(grants()[0].level, 2);
}

} // namespace
} // namespace vettle

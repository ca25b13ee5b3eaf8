// The estimate that replaces a skipped fight against an event's boss.
#include "Gameplay/Battles/BossFightSkip.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct SkipCase {
    const char* name;
    int health; // of each robot
    int wave;
    std::int64_t lastDamage, damage;
    int robots = 1;
    const char* ability = ""; // the boss has it twice
    const char* arena = "";
    int growth = 0; // of the boss's health and attack, in percent
    int defense = 0;
};

// The boss has 10 attack and 100 health. Each robot has 10 attack and one blow that uses all of it, and it stops half
// of the damage by blows and fire.
struct BossFightSkipTest : testing::Test {
    BossFightSkipTest() {
        const auto addAbility = [&](const char* id, TargetType target, const char* effect) {
            AbilityLevelData level;
            level.typeValueMin = level.typeValueMax = Fix32::FromInt(1);
            levels.abilityLevelData = {level};
            AbilityConfig ability;
            ability.abilityId = id;
            ability.abilityLevels = ConfigRef<AbilityLevelsConfig>("levels", &levels);
            ability.skillType = SkillType::Attack;
            ability.target = target;
            if (const EffectConfig* row = config.effects.Find(effect))
                ability.effects = {ConfigRef<EffectConfig>(effect, row)};
            config.abilitiesConfig.Add(ability);
        };
        EffectConfig burning;
        burning.effectId = "burning";
        burning.effectName = SkillEffectName::Burning;
        burning.levelValue = {Fix32::FromRaw(65536 / 4)};
        config.effects.Add(burning);
        addAbility("blow", TargetType::Single, "");
        addAbility("wave", TargetType::AOE, "");
        addAbility("fire", TargetType::Single, "burning");
        config.powerConstants->defenceCalibrator = config.powerConstants->dotResistCalibrator = 1;
        blow.initialAbility = ConfigRef<AbilityConfig>("blow", config.abilitiesConfig.Find("blow"));
        blow.characteristics = ConfigRef<ModuleCharacteristicsConfig>("blow", &characteristics);
        characteristics.levelCharacteristics = {LevelCharacteristicsData()};
    }
    std::optional<BossFightSkipResult> Estimate(const SkipCase& c, int attack = 10) {
        LevelCharacteristicsData row;
        row.characteristics = {.attack = attack, .health = 100, .defense = c.defense};
        NPCCharacteristics boss;
        boss.templateId = Format("boss {0} {1}", attack, c.defense);
        boss.levelCharacteristics = {row};
        config.npcs.Add(boss);
        BossFightEventContent event;
        event.bossNpcTemplateId = boss.templateId;
        event.arenaPassiveEffectId = c.arena;
        event.arenaPassiveEffectBaseLevel = 1;
        BossFightWaveScalingPercents growth;
        growth.waveHealthScalingPercent = growth.waveAttackScalingPercent = c.growth;
        event.waveScalingPercents = growth;
        FullRobotData robot;
        robot.characteristics = {.attack = 10, .health = c.health, .defense = 10, .burningImmunity = 1};
        robot.headModule = FullModuleData();
        robot.headModule->sharedData = &blow;
        Squad squad = Empty;
        for (int i = 0; i < c.robots; ++i) squad.Add(robot);
        return EstimateBossFight(config, event, {c.ability, c.ability}, squad);
    }

    SharedGameConfig config;
    AbilityLevelsConfig levels;
    ModuleCharacteristicsConfig characteristics;
    ModuleSharedData blow;
};

// If each boss is stronger by the factor 4, the damage for two equal ones defeats ln(1 + 2 * 3) / ln(4) = 1.4 of them.
TEST_F(BossFightSkipTest, DealsTheDamageUntilTheSquadIsDefeated) {
    for (const SkipCase& c : {SkipCase{"in 25 turns", 125, 3, 50, 250},
                              {"exactly two bosses", 100, 3, 0, 200},
                              {"the boss hits one of three robots", 30, 4, 60, 360, 3},
                              {"the boss hits all that are left", 30, 2, 80, 180, 3, "wave"},
                              {"the robots burn", 40, 2, 20, 120, 2, "fire"},
                              {"the arena burns", 40, 1, 40, 40, 1, "", "burning"},
                              {"the boss becomes twice as strong", 100, 2, 81, 181, 1, "", "", 100},
                              {"the boss stops half of each blow", 125, 2, 25, 125, 1, "", "", 0, 10},
                              {"the last possible boss", 1'000'000, 500, 100, 50'000}}) {
        SCOPED_TRACE(c.name);
        const auto result = Estimate(c);
        ASSERT_TRUE(result);
        EXPECT_EQ(result->reachedWave, c.wave);
        EXPECT_EQ(result->lastWaveDamage, c.lastDamage);
        EXPECT_EQ(result->baseBattleDamage, c.damage);
    }
}

TEST_F(BossFightSkipTest, NeedsASquadAndABossThatAttack) {
    const SkipCase normal{"", 125, 3, 50, 250};
    EXPECT_TRUE(Estimate(normal));
    EXPECT_FALSE(Estimate(normal, 0));
    EXPECT_FALSE(Estimate({"no robots", 125, 0, 0, 0, 0}));
    EXPECT_FALSE(Estimate({"no health", 0, 0, 0, 0}));
    blow.initialAbility = nullptr;
    EXPECT_FALSE(Estimate(normal));
}

} // namespace
} // namespace vettle

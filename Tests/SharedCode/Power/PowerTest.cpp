#include "SharedCode/Power/PowerCalculators.h"

#include "Platform/Records/Json.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Power/PowerFormulas.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace PowerFormulas;

static PowerConstants TestConstants() {
    PowerConstants c;
    c.resistanceCalibrator = 100;
    c.minDebuffChance = Fix64::Ratio(1, 10);
    c.maxDebuffChance = Fix64::Ratio(9, 10);
    c.defenceCalibrator = 2;
    c.baseCrit = Fix64::Ratio(1, 2);
    c.critChanceCalibrator = c.critDamageCalibrator = 100;
    c.battleElementalFineM4 = Fix64::Ratio(3, 4);
    c.battleElementBonusM4 = Fix64::Ratio(5, 4);
    c.battleElementBonusM6 = Fix64::Ratio(3, 2);
    c.battleDefaultElementBonus = 1;
    return c;
}

TEST(PowerFormulas, HandleExtremeValues) {
    const PowerConstants c = TestConstants();
    EXPECT_EQ(RoundToDecimals(Fix64::Ratio(5, 2), 0), 3);
    EXPECT_EQ(RoundToDecimals(Fix64::Ratio(-5, 2), 0), -2);
    EXPECT_EQ(GetProbabilityMultiplier(70, 70, c), 1);
    EXPECT_EQ(FinalEffectChance(5, 70, 70, c), c.maxDebuffChance);
    EXPECT_EQ(FinalEffectChance(0, 70, 70, c), c.minDebuffChance);
    EXPECT_EQ(DefenceMultiplier(50, 50, 10, c), 1);                 // the whole defence is pierced
    EXPECT_EQ(DefenceMultiplier(20, 0, 10, c), Fix64::Ratio(1, 2)); // 1 - 20 / (20 + 10 * 2)
    EXPECT_EQ(DefenceMultiplier(20, 0, 0, c), 0);
    EXPECT_EQ(CalculateSingleTargetDamage(9, 1, 1, 1, 1, SkillType::Buff), 0);
    EXPECT_EQ(EffectiveHp(100, 1, 0, 1, 1), 0);
    EXPECT_EQ(DotModule(30, 0), 0);                         // an invalid cooldown
    EXPECT_EQ(CritFinalDamage(100, c), Fix64::Ratio(3, 4)); // 100 * 0.5 / 200 + 0.5
}

TEST(PowerFormulas, CompareTheElementsOfAttackerAndTarget) {
    const PowerConstants c = TestConstants();
    const ElementCounts fire4{{ElementType::Fire, 4}}, fire6{{ElementType::Fire, 6}}, earth2{{ElementType::Earth, 2}};
    const ElementCounts tie{{ElementType::Water, 2}, {ElementType::Earth, 2}}; // the later one counts
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire4, earth2, c), c.battleElementBonusM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire6, earth2, c), c.battleElementBonusM6);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(earth2, fire4, c), c.battleElementalFineM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire4, tie, c), c.battleElementBonusM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier({}, {}, c), 1);
}

TEST(SquadBonus, GrowsWithEverySecondModuleOfAnElement) {
    PowerConstants c;
    c.elementModulesBonus_2 = 2, c.elementModulesBonus_4 = 4, c.elementModulesBonus_6 = 6;
    c.elementModulesBonus_8 = 8, c.elementModulesBonus_10 = 10;
    const std::array bonuses{0, 0, 2, 2, 4, 4, 6, 6, 8, 8, 10, 10, 10};
    for (std::size_t modules = 0; modules < bonuses.size(); ++modules)
        EXPECT_EQ(GetSquadBonus(std::vector(modules, ElementType::Water), c), bonuses[modules]) << modules;
}

TEST(SquadBonus, CountsOnceForEachElement) {
    PowerConstants c;
    c.elementModulesBonus_2 = Fix64::Ratio(1, 100);
    c.elementModulesBonus_10 = Fix64::Ratio(5, 100);
    const std::vector<ElementType> fifteenFire(15, ElementType::Fire);
    EXPECT_EQ(GetSquadBonus(fifteenFire, c), c.elementModulesBonus_10);
    using enum ElementType;
    EXPECT_EQ(GetSquadBonus(std::array{Fire, Water, Fire, Water, Fire, Earth, None, None}, c),
              c.elementModulesBonus_2 * 2);
}

TEST(RobotPower, ComesFromItsAbilities) {
    const PowerConstants c = [] {
        PowerConstants constants = TestConstants();
        constants.cycleLength = 4;
        constants.elementalBonusFalse = constants.elementalFalseFine = 1;
        constants.maxINI = 100;
        constants.dotScale = constants.dotResistCalibrator = 1000;
        return constants;
    }();
    AbilityConfig strike;
    strike.skillType = SkillType::Attack;
    strike.cooldown = 2;
    AbilityLevelData level;
    level.typeValueMin = level.typeValueMax = Fix32{65536}; // the number 1

    RobotPowerData robot;
    robot.characteristics.attack = 100;
    robot.modules.push_back({.type = ModuleType::Skeleton});
    EXPECT_EQ(GetTotalRobotPower(robot, c), 0); // a robot without abilities has no power

    robot.modules.push_back({.type = ModuleType::Head, .initialAbility = &strike, .abilityLevel = &level});
    // 100 damage every second turn of four, against an enemy without any defence
    EXPECT_EQ(GetCalculatedDamagePower(robot, c, RobotPowerCharacteristics::Average(c)), 200);
}

// An ability with its effects.
struct AbilityRow {
    const char* id;
    SkillType type;
    TargetType target;
    int cooldown;
    std::array<const char*, 4> values; // minimum and maximum for the target, then for the splash around it
    struct {
        SkillEffectName name;
        TargetBaseParam on;
        int duration;
        const char *chance, *value;
    } effects[5];
};

static Fix32 Number(const char* text) { return FromJson<Fix32>('"' + std::string(text) + '"'); }

static void AddAbility(SharedGameConfig& config, const AbilityRow& row) {
    AbilityLevelData level;
    level.typeValueMin = Number(row.values[0]), level.typeValueMax = Number(row.values[1]);
    level.splashValueMin = Number(row.values[2]), level.splashValueMax = Number(row.values[3]);
    AbilityConfig ability;
    ability.abilityId = row.id;
    ability.abilityLevels = ConfigRef<AbilityLevelsConfig>(row.id);
    ability.target = row.target;
    ability.cooldown = row.cooldown;
    ability.skillType = row.type;
    for (const auto& [name, on, duration, chance, value] : row.effects) {
        if (name == SkillEffectName::None) continue;
        EffectConfig effect;
        effect.effectId = std::string(row.id) + std::to_string(ability.effects.Size());
        effect.effectName = name;
        effect.duration = duration;
        effect.targetBaseParam = on;
        effect.levelValue = {Number("9"), Number(value)};
        ability.effects.Add(ConfigRef<EffectConfig>(effect.effectId));
        level.effectRelativeValue.Add(Number(chance));
        level.effectLevel.Add(1);
        config.effects.Add(effect);
    }
    AbilityLevelsConfig levels;
    levels.abilityId = row.id;
    levels.abilityLevelData.Add(level);
    config.abilityLevels.Add(levels);
    config.abilitiesConfig.Add(ability);
}

// The expected numbers were calculated from the formulas, without this code.
TEST(RobotPower, MatchesTheFormulasToTheLastBit) {
    const auto constants = FromJson<PowerConstants>(
        R"({"DefenceCalibrator": "1.5", "CritChanceCalibrator": "120", "CritDamageCalibrator": "80",
        "ElementalBonusFalse": "1", "SplashMultiplier": "0.5", "DotResistCalibrator": "400", "BaseCrit": "0.75",
        "k": "0.015625", "Md": "0.625", "ElementalBonusTrueM6": "1.5", "ElementalBonusTrueM4": "1.25",
        "EnemyDefenceSemiCons": "90", "DodgeSemiCons": "20", "CritAvoidanceSemiConst": "35", "CritRateSemiConst":
        "60", "EnemyCritDamageSemiConst": "70", "ToxicImmunitySemiCons": "25", "BurningImmunitySemiCons": "45",
        "DischargeImmunitySemiCons": "65", "MaxDebuffChance": "0.875", "MinDebuffChance": "0.125",
        "ResistanceCalibrator": "150", "ResistanceSemiConstant": "55", "TargetProbability": "0.375",
        "EnemyNerfConstant": "0.25", "NerfEffectChance": "0.5", "EnemyAccuracySemiConstant": "75", "CycleLength":
        "6", "AllySupportShare": "0.625", "HpEnemySetSemiConstant": "1100", "EnemyAttackSemiConstant": "130",
        "EnemyPiercingSemiCons": "15", "EnemyCritRateSemiConstant": "50", "ElementalFalseFine": "1",
        "ElementalTrueFineM4": "0.875", "ElementalTrueFineM6": "0.75", "DotScale": "700", "EnemyDot": "0.125",
        "EnemyTargetingConstant": "0.375", "TargetingEffectChance": "0.5", "MinControlChanceConstant": "0.0625",
        "MaxControlChanceConstant": "0.75", "EnemyTenacitySemiConstant": "85", "EnemyStunConstant": "0.25",
        "StunEnemyEffectChance": "0.375", "SelfBuff": "0.25", "MaxINI": "300", "RoundFourMaxNumber": 4,
        "RoundThreeMaxNumber": 3, "ElementSetSix": 6, "ElementSetFour": 4})");
    using enum SkillEffectName;
    using enum TargetBaseParam;
    const TestPlayer player([](SharedGameConfig& config) {
        AddAbility(config, {"burst",
                            SkillType::Attack,
                            TargetType::AOE,
                            2,
                            {"0.75", "1.25", "0.25", "0.5"},
                            {{Toxic, target, 2, "0.5", "0.0625"},
                             {Pump, self, 1, "0.75", "0.25"},
                             {Targeting, attacker, 2, "0.625", "0.125"}}});
        AddAbility(config, {"repair",
                            SkillType::Heal,
                            TargetType::Single,
                            3,
                            {"0.125", "0.25", "0.0625", "0.125"},
                            {{HpRegen, target, 5, "1", "0.5"},
                             {HpRegen, target, 2, "0.875", "0.03125"},
                             {Nerfing, attacker, 2, "0.5", "0.1875"},
                             {IncreaseCrit, target, 1, "0.75", "0.375"}}});
        AddAbility(config, {"slam",
                            SkillType::Attack,
                            TargetType::Single,
                            4,
                            {"1.5", "2.25", "0", "0"},
                            {{Stun, attacker, 1, "0.25", "1"},
                             {Burning, target, 3, "0.375", "0.09375"},
                             {Targeting, attacker, 1, "0.25", "0.25"},
                             {IncreaseCrit, self, 2, "0.5", "0.21875"},
                             {Pump, target, 3, "0.5", "0.15625"}}});
    });
    RobotPowerData robot;
    robot.characteristics = {.attack = 210,
                             .health = 1500,
                             .defense = 140,
                             .initiative = 95,
                             .piercing = 30,
                             .critRate = 85,
                             .critAvoidance = 40,
                             .critDamage = 110,
                             .dodge = 33,
                             .accuracy = 125,
                             .resistance = 48,
                             .tenacity = 62,
                             .toxicImmunity = 12,
                             .dischargeImmunity = 34,
                             .burningImmunity = 56};
    robot.modules.push_back({.element = ElementType::Fire, .type = ModuleType::Skeleton});
    for (const char* id : {"burst", "repair", "slam"}) {
        const AbilityConfig& ability = player.Config().abilitiesConfig[id];
        robot.modules.push_back({.element = ElementType::Fire,
                                 .initialAbility = &ability,
                                 .abilityLevel = &ability.abilityLevels->GetDataForRank(0, 0)});
    }
    const auto enemy = RobotPowerCharacteristics::Average(constants);
    EXPECT_EQ(GetCalculatedDamagePower(robot, constants, enemy).raw, 9'823'547'983'659);
    EXPECT_EQ(GetCalculatedSupportingPower(robot, constants, enemy).raw, 2'424'865'520'877);
    EXPECT_EQ(GetCalculatedControlPower(robot, constants, enemy).raw, 235'707'805'204);
    EXPECT_EQ(GetCalculatedSurvivabilityPower(robot, constants, enemy).raw, 10'221'485'293'568);
    EXPECT_EQ(GetTotalRobotPower(robot, constants).raw, 22'565'413'177'627);
}

} // namespace vettle

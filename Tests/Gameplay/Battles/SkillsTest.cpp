// The rules of single hits, effects and passive abilities.
#include "Gameplay/Battles/EnemyTeam.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Gameplay/Battles/Unit.h"
#include "Services/StaticData/BattleData.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Power/PowerFormulas.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/Gameplay/Battles/Fights.h"

namespace vettle {
namespace {

// A passive ability with a single level.
template <class Level> PassiveAbilityConfig OwnPassive(const Level& level) {
    PassiveAbilityDefinitionOf<Level> definition;
    definition.levels = {level};
    PassiveAbilityConfig passive;
    passive.definition = definition;
    return passive;
}

struct SkillsTest : Fights {
    static const EffectConfig& Effect(const char* id) { return Config().effects[id]; }
    static PassiveAbility& Give(Unit& unit, const PassiveAbilityConfig& ability) {
        unit.passives.Add({&ability, 1});
        return *unit.passives.All().back();
    }
    // Uses the ability on the first robot of a side.
    static AbilityUsedContext Use(Battle& battle, const AbilityPtr& ability, Team side = Team::Enemy) {
        const UnitPtr target = battle.TeamOf(side).units.front();
        AbilityUsedContext context{ability, {target}, {}};
        ExecuteSkill({battle.player.units.back(), target, context, battle.player, 0});
        return context;
    }
};

// Hits

TEST_F(SkillsTest, AFullSetOfAnElementHasTheLargestBonusAndPenalty) {
    PowerConstants constants;
    constants.battleElementBonusM4 = Fix64::Ratio(5, 4), constants.battleElementBonusM6 = Fix64::Ratio(3, 2);
    constants.battleElementalFineM4 = Fix64::Ratio(3, 4), constants.battleElementalFineM6 = Fix64::Ratio(1, 2);
    using enum ElementType;
    struct Case {
        ElementOfRobot attacker, target;
        float multiplier;
    };
    for (const Case& c :
         {Case{{Water, 6}, {Fire, 4}, 1.5f}, Case{{Water, 5}, {Fire, 6}, 1.25f}, Case{{Fire, 4}, {Water, 6}, 0.5f},
          Case{{Fire, 6}, {Water, 4}, 0.75f}, Case{{Fire, 6}, {Fire, 4}, 1}, Case{{None, 0}, {None, 0}, 1},
          Case{{Earth, 4}, {None, 6}, 1.25f}, Case{{None, 6}, {Earth, 4}, 0.75f}})
        EXPECT_EQ(BattleFormulas::CalculateElementBonusMultiplier(c.attacker, c.target, constants), c.multiplier)
            << c.attacker.element << " " << c.attacker.sameElementModules << " against " << c.target.element;
}

TEST_F(SkillsTest, HitsDependOnElementsDistanceAndLuck) {
    const RobotContainers squad = Squad(20); // earth, fire and water
    const OwnAbility blow(SkillType::Attack, SkillEffectName::Stun);
    const auto hit = [&](std::size_t target, HitReach reach = HitReach::Target) { // by the robot of fire
        return DamageCalculator::RollDamage(*squad[1], *squad[target], blow.ability, 0, reach, false);
    };
    const float bonus = hit(0).finalDamage.elementDamage;
    EXPECT_GT(bonus, 0);
    EXPECT_FLOAT_EQ(hit(0, HitReach::Splash).finalDamage.elementDamage, bonus / 2);
    EXPECT_EQ(hit(1).finalDamage.elementDamage, 0);
    EXPECT_LT(hit(2).finalDamage.elementDamage, 0);
    EXPECT_EQ(hit(2).elementType, ElementType::Water); // the stronger one
    std::map<bool, float> damage;                      // by whether the hit is critical
    for (int i = 0; i < 300; ++i) {
        const DamageResult any = hit(0);
        damage[any.isCrit] = any.finalDamage.totalDamage;
        EXPECT_EQ(any.finalDamage.critDamage > 0, any.isCrit);
    }
    EXPECT_GT(damage[true], damage[false]);
    EXPECT_GT(damage[false], 0);
    squad[0]->targeting = 1; // it has lost its whole defence
    EXPECT_GT(hit(0).finalDamage.elementDamage, bonus);
    // Half of the blow is stopped. Luck doubles the rest, and the element increases it by a half.
    const FinalDamageDetails sum = BattleFormulas::CalculateSingleTargetDamage(100, 0.5f, 1, 2, 1.5f);
    EXPECT_EQ(sum.totalDamage, 150);
    EXPECT_EQ(sum.elementDamage, 25);
    EXPECT_EQ(sum.critDamage, 50);
}

TEST_F(SkillsTest, AChosenAttackMarksTheRobotThatIsWeakAgainstIt) {
    InFight([](Battle& battle) {
        battle.SelectAbility(battle.currentRobot->container->GetSkills().back()); // the attacks come last
        for (const UnitPtr& enemy : battle.enemy->units)
            EXPECT_EQ(enemy->isWeak, BattleFormulas::IsElementStronger(battle.currentRobot->container->GetElementType(),
                                                                       enemy->container->GetElementType()));
        EXPECT_EQ(std::ranges::count(battle.enemy->units, true, [](const UnitPtr& unit) { return unit->isWeak; }), 1);
    });
}

TEST_F(SkillsTest, HealsAShareOfTheHealth) {
    InFight([](Battle& battle) {
        const OwnAbility heal(SkillType::Heal, SkillEffectName::HpRegen);
        UnitHp& hp = battle.player.units.front()->hp;
        const float health =
            static_cast<float>(battle.player.units.front()->container->GetBaseCharacteristics().health);
        hp.Initialize(3 * health);
        hp.TakeDamage(1.5f * health);
        Use(battle, heal.container, Team::Player);
        EXPECT_FLOAT_EQ(hp.GetCurrentHp(), 2.5f * health);
        Use(battle, heal.container, Team::Player);
        EXPECT_FLOAT_EQ(hp.GetCurrentHp(), 3 * health); // no more than the maximum
        hp.TakeDamage(health);
        AbilityUsedContext splash{heal.container, {battle.player.units.front()}, {}};
        ExecuteSkill({battle.currentRobot, battle.player.units.back(), splash, battle.player});
        EXPECT_FLOAT_EQ(hp.GetCurrentHp(), 2.5f * health); // half for a robot beside the chosen one
    });
}

// Effects

TEST_F(SkillsTest, ToughRobotsResistEffects) {
    const LevelCharacteristics plain{LevelCharacteristicsData{0, {.health = 1000}}};
    const LevelCharacteristics tough{LevelCharacteristicsData{
        0, {.health = 1000, .resistance = 10'000, .tenacity = 10'000, .toxicImmunity = 10'000}}};
    for (const SkillEffectName name :
         {SkillEffectName::Stun, SkillEffectName::Nerfing, SkillEffectName::Targeting, SkillEffectName::Toxic}) {
        const OwnAbility own(SkillType::Attack, name);
        const auto sumEffects = [&](const LevelCharacteristics& values) {
            const auto create = [](const LevelCharacteristics& rows) {
                return RobotContainer(std::make_shared<ModuleContainer>(rows, 0, Config(), nullptr),
                                      Owned<RobotSaveData>(New));
            };
            const RobotContainer robot = create(plain), target = create(values);
            float sum = 0;
            for (int i = 0; i < 300; ++i)
                if (EffectsCalculator::IsEffectApplied(robot, target, own.effect, Percent(50)))
                    sum += EffectsCalculator::GetEffectValues(robot, target, own.effect, 0).value;
            return sum;
        };
        EXPECT_GT(sumEffects(plain), 2 * sumEffects(tough)) << name;
    }
}

// A card shows the chance before the target resists.
TEST_F(SkillsTest, EffectsSucceedAboutAsOftenAsTheirCardsSay) {
    const CharacteristicsData robot = Squad(18, 3).front()->GetCharacteristics();
    const UnitLevelData drone{{"spark_drone", Data().Find<EnemyStaticData>("spark_drone")}, 52, {}};
    const CharacteristicsData enemy = CreateEnemyRobot(drone, Config())->GetCharacteristics();
    for (const auto& [accuracy, resistance] : {std::pair{robot.accuracy, enemy.tenacity},
                                               {robot.accuracy, enemy.resistance},
                                               {enemy.accuracy, robot.tenacity}}) {
        const Fix64 share = PowerFormulas::GetProbabilityMultiplier(accuracy, resistance, *Config().powerConstants);
        EXPECT_NEAR(share.ToFloat(), 1, 0.2);
    }
}

TEST_F(SkillsTest, OnlyAttacksCauseDamageOverTime) {
    struct Case {
        SkillType type;
        SkillEffectName effect;
        bool isApplied;
        int chance = 100;
    };
    for (const Case& c :
         {Case{SkillType::Attack, SkillEffectName::Toxic, true}, Case{SkillType::Heal, SkillEffectName::Toxic, false},
          Case{SkillType::Buff, SkillEffectName::Toxic, false}, Case{SkillType::Heal, SkillEffectName::HpRegen, true},
          Case{SkillType::Buff, SkillEffectName::Pump, true}, Case{SkillType::Buff, SkillEffectName::Pump, false, 0},
          Case{SkillType::Attack, SkillEffectName::Toxic, false, 0}})
        InFight([&](Battle& battle) {
            const OwnAbility own(c.type, c.effect, c.chance);
            const RobotSkills& skills = battle.player.units.front()->skills;
            for (int i = 0; i < 50 && !skills.Has(c.effect); ++i) Use(battle, own.container, Team::Player); // may miss
            EXPECT_EQ(skills.Has(c.effect), c.isApplied) << c.type << " " << c.effect;
        });
}

TEST_F(SkillsTest, AttacksThatMissApplyNoEffect) {
    InFight([](Battle& battle) {
        const OwnAbility burn(SkillType::Attack, SkillEffectName::Burning);
        const UnitPtr target = battle.enemy->units.front();
        int missed = 0, burnt = 0;
        for (int i = 0; i < 300; ++i) {
            target->skills.RemoveAllEffects();
            target->hp.Initialize(1e6f);
            const bool hasHit = Use(battle, burn.container).GetHitDamage(*target) > 0;
            ++(hasHit ? burnt : missed);
            EXPECT_EQ(target->skills.Has(SkillEffectName::Burning), hasHit);
        }
        EXPECT_GT(missed, 0);
        EXPECT_GT(burnt, 0);
    });
}

TEST_F(SkillsTest, EffectsChangeTheRobotUntilTheyEnd) {
    struct Case {
        SkillEffectName effect;
        int CharacteristicsData::* value;
        float factor;
    };
    for (const Case& c : {Case{SkillEffectName::Nerfing, &CharacteristicsData::attack, 0.75f},
                          Case{SkillEffectName::Targeting, &CharacteristicsData::defense, 0.75f},
                          Case{SkillEffectName::Pump, &CharacteristicsData::attack, 1.25f},
                          Case{SkillEffectName::IncreaseCrit, &CharacteristicsData::critRate, 1.25f}})
        InFight([&](Battle& battle) {
            SCOPED_TRACE(ToName(c.effect));
            Unit& robot = *battle.player.units.front();
            robot.container->isInSquad = false; // the bonus of the squad also raises the effect
            const CharacteristicsData before = robot.container->GetCharacteristics();
            EffectConfig row = Effect("toxic");
            row.effectName = c.effect;
            row.levelValue = {Percent(25)};
            const auto value =
                EffectsCalculator::GetEffectValues(*battle.player.units.back()->container, *robot.container, row, 0);
            robot.skills.AddSkillEffect(row, value, 0, 1);
            ASSERT_GT(before.*c.value, 20);
            EXPECT_NEAR(robot.container->GetCharacteristics().*c.value, before.*c.value * c.factor, 1);
            robot.skills.RemoveAllEffects();
            EXPECT_EQ(robot.container->GetCharacteristics(), before);
            robot.skills.AddSkillEffect(row, value, 0, 1);
            robot.Release(); // the battle is over
            EXPECT_EQ(robot.container->GetCharacteristics(), before);
        });
}

// The effect acts at the end of the attack, and then once in each turn of its robot.
TEST_F(SkillsTest, PoisonAndRegenerationActAtOnceAndInEachLaterTurn) {
    using enum EffectTickTrigger;
    for (const auto& [isPoison, trigger] :
         {std::pair(true, TurnStart), {true, TurnEnd}, {false, TurnStart}, {false, TurnEnd}})
        InFight([&](Battle& battle) {
            const Units& side = isPoison ? battle.enemy->units : battle.player.units;
            const UnitPtr target = side.back(); // reached by the splash
            StunEnemies(battle, 99);            // so that nothing else happens
            target->hp.Initialize(1e6f);
            int changes = 0;
            const Subscription change =
                target->hp.onChangeHp.Listen([&](float value) { changes += (value < 0) == isPoison ? 1 : -1; });
            OwnAbility own(isPoison ? SkillType::Attack : SkillType::Heal,
                           isPoison ? SkillEffectName::Toxic : SkillEffectName::HpRegen);
            own.effect.tickTrigger = trigger;
            own.ability.target = TargetType::AOE;
            for (int i = 0; i < 50 && !target->skills.Has(own.effect.effectName); ++i) { // until it hits
                changes = 0;
                battle.player.StartExecutingAbilityOnTarget(battle.currentRobot, own.container, side.front());
            }
            for (int i = 0; i < 12; ++i) battle.SkipTurn();
            EXPECT_EQ(changes, 1 + 1 + own.effect.duration); // the ability, its end, and each turn
            EXPECT_FALSE(target->skills.Has(own.effect.effectName));
        });
}

TEST_F(SkillsTest, OnlyAStrongerEffectReplacesAnother) {
    struct Case {
        const char* name;
        int level;
        float value;
        int duration;
        std::size_t toApply;
    };
    for (const Case& c : {Case{"weaker", 0, 10, 1, 0}, Case{"equal", 1, 20, 2, 0}, Case{"stronger", 2, 20, 2, 1}})
        InFight([&](Battle& battle) {
            SCOPED_TRACE(c.name);
            RobotSkills& skills = battle.enemy->units.front()->skills;
            EffectConfig pump = Effect("toxic");
            pump.duration = 2;
            skills.AddSkillEffect(pump, {10, 10}, 1, 1);
            EXPECT_EQ(skills.TakeEffectsToApply().size(), 1u);
            skills.Tick(*skills.GetSkillEffects().front());
            skills.AddSkillEffect(pump, {20, 20}, c.level, 1);
            ASSERT_EQ(skills.GetSkillEffects().size(), 1u);
            EXPECT_EQ(skills.GetSkillEffects().front()->value, c.value);
            EXPECT_EQ(skills.GetSkillEffects().front()->currentDuration, c.duration);
            EXPECT_EQ(skills.TakeEffectsToApply().size(), c.toApply);
        });
}

TEST_F(SkillsTest, TheArenasEffectNeverEnds) {
    InFight([](Battle& battle) {
        RobotSkills& skills = battle.player.units.front()->skills;
        const EffectConfig& poison = Effect("toxic");
        skills.SetArenaPassiveEffect(poison, 0, 1);
        skills.AddSkillEffect(poison, {1, 1}, 0, 1);
        EXPECT_EQ(skills.GetSkillEffects().size(), 2u);
        for (int turn = 0; turn < 50; ++turn) {
            for (const SkillEffectPtr& effect : skills.GetSkillEffects()) skills.Tick(*effect);
            skills.RemoveExpiredEffects();
        }
        EXPECT_EQ(skills.GetSkillEffects().size(), 1u);
        skills.AddSkillEffect(poison, {1, 1}, 0, 1);
        skills.ClearArenaPassiveEffect(poison.effectId);
        ASSERT_EQ(skills.GetSkillEffects().size(), 1u);
        EXPECT_FALSE(skills.GetSkillEffects().front()->isArenaPassiveEffect);
    });
}

TEST_F(SkillsTest, StunnedRobotsMissTheirTurns) {
    for (const int turns : {0, 1, 3})
        InFight([&](Battle& battle) {
            if (turns > 0) StunEnemies(battle, turns);
            int round = 0;
            while (battle.MovesMade() == 0 && round < 9) {
                for (std::size_t i = 0; i < battle.player.units.size(); ++i) battle.SkipTurn();
                ++round;
            }
            EXPECT_EQ(round, turns + 1);
        });
}

// Passive abilities

TEST_F(SkillsTest, BerserkRestsAfterItsTurns) {
    struct Case {
        int duration, cooldown;
        const char* turns; // A: the attack is increased
    };
    for (const Case& c :
         {Case{1, 2, "A--A--A-"}, Case{2, 3, "AA---AA-"}, Case{1, 0, "AAAAAAAA"}, Case{0, 0, "--------"}})
        InFight([&](Battle& battle) {
            const UnitPtr robot = battle.currentRobot;
            StunEnemies(battle, 99);
            BerserkLevel level;
            level.triggerHpPercent = Fix64::Ratio(1, 2);
            level.atkBonusPercent = Fix64::Ratio(1, 4);
            level.durationTurns = c.duration;
            level.cooldownTurns = c.cooldown;
            const PassiveAbilityConfig config = OwnPassive(level);
            PassiveAbility& berserk = Give(*robot, config);
            const int attack = robot->container->GetCharacteristics().attack;
            robot->hp.Initialize(100);
            robot->hp.TakeDamage(50); // exactly at the limit
            EXPECT_FALSE(berserk.OnTurnStart(*robot));
            robot->hp.TakeDamage(1);
            std::string turns;
            for (int turn = 0; turn < 8; ++turn) {
                battle.SkipTurn();
                SkipUntilTurnOf(robot, battle);
                const int now = robot->container->GetCharacteristics().attack;
                turns += now > attack ? 'A' : '-';
                if (now != attack) EXPECT_NEAR(now, attack * 1.25, 1);
            }
            EXPECT_EQ(turns, c.turns);
            robot->passives.Release();
            EXPECT_EQ(robot->container->GetCharacteristics().attack, attack);
        });
}

TEST_F(SkillsTest, CataclysmHurtsRobotsThatSufferAlready) {
    struct Case {
        const char* name;
        bool hurts;
        SkillType skill = SkillType::Attack;
        SkillEffectName effect = SkillEffectName::Burning;
        float hit = 200, hp = 1000;
    };
    for (const Case& c :
         {Case{"burning", true}, Case{"poisoned", true, SkillType::Attack, SkillEffectName::Toxic},
          Case{"only stunned", false, SkillType::Attack, SkillEffectName::Stun}, Case{"healed", false, SkillType::Heal},
          Case{"missed", false, SkillType::Attack, SkillEffectName::Burning, 0},
          Case{"already destroyed", false, SkillType::Attack, SkillEffectName::Burning, 200, 0}})
        InFight([&](Battle& battle) {
            SCOPED_TRACE(c.name);
            Unit& robot = *battle.player.units.front();
            const UnitPtr target = battle.enemy->units.front();
            CataclysmLevel level;
            level.damageMinPercent = Fix64::Ratio(1, 10), level.damageMaxPercent = Fix64::Ratio(1, 5);
            const PassiveAbilityConfig config = OwnPassive(level);
            const OwnAbility used(c.skill, c.effect);
            target->hp.Initialize(c.hp);
            target->skills.AddSkillEffect(used.effect, {1, 1}, 0, 1);
            std::vector<float> hits;
            const Subscription hit = target->hp.onChangeHp.Listen([&](float change) { hits.push_back(-change); });
            Give(robot, config).OnAbilityUsed(robot, {used.container, {target}, {{target.get(), c.hit}}});
            EXPECT_EQ(hits.size(), c.hurts ? 1u : 0u);
            for (const float damage : hits) EXPECT_TRUE(20 <= damage && damage <= 40) << damage;
        });
}

TEST_F(SkillsTest, CataclysmRepeatsTheHitOfAnAttack) {
    InFight([](Battle& battle) {
        CataclysmLevel level;
        level.damageMinPercent = level.damageMaxPercent = 1;
        const PassiveAbilityConfig config = OwnPassive(level);
        for (const UnitPtr& robot : battle.player.units) Give(*robot, config);
        const OwnAbility burn(SkillType::Attack, SkillEffectName::Burning);
        const UnitPtr target = battle.enemy->units.front();
        target->hp.Initialize(1e6f);
        StunEnemies(battle, 99);
        std::vector<float> hits;
        const Subscription hit = target->hp.onChangeHp.Listen([&](float change) { hits.push_back(change); });
        for (int i = 0; i < 50 && !target->skills.Has(SkillEffectName::Burning); ++i) { // until it hits
            hits.clear();
            battle.player.StartExecutingAbilityOnTarget(battle.currentRobot, burn.container, target);
        }
        EXPECT_EQ(std::ranges::count(hits, hits.front()), 2); // the blow and the ability
    });
}

TEST_F(SkillsTest, ResurgentRescuesARobotOnceInABattle) {
    for (const int chance : {0, 1})
        InFight([&](Battle& battle) {
            ResurgentLevel level;
            level.chancePercent = chance;
            level.reviveHpMinPercent = level.reviveHpMaxPercent = Fix64::Ratio(1, 2);
            const PassiveAbilityConfig config = OwnPassive(level);
            const UnitPtr robot = battle.currentRobot;
            Give(*robot, config);
            StunEnemies(battle, 99);
            robot->skills.AddSkillEffect(Effect("toxic"), {1, 1}, 0, 1);
            robot->hp.Initialize(300);
            for (const int rescues : {chance, 0}) {
                robot->hp.TakeDamage(300);
                battle.SkipTurn();
                EXPECT_EQ(battle.player.FindUnit(robot->id) != nullptr, rescues == 1);
                if (rescues == 0) break;
                EXPECT_EQ(robot->hp.GetCurrentHp(), 150);
                EXPECT_TRUE(robot->skills.GetSkillEffects().empty());
                SkipUntilTurnOf(robot, battle);
            }
        });
}

} // namespace
} // namespace vettle

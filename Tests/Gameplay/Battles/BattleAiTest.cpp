// The choices of robots that no player controls.
#include "Gameplay/Battles/AiWeights.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "Tests/Gameplay/Battles/Fights.h"

namespace vettle {
namespace {

// All factors are 1, so that each step has its full effect.
AiConfig FullWeights() {
    constexpr Fix32 one = Fix32::FromInt(1);
    AiConfig config;
    config.isDetailedTrackingEnabled = true;
    config.targetHpLeftAttackMultiplier = config.targetHpLeftHealMultiplier = one;
    config.targetHpLeftAttackFocusParam = one; // prefers wounded targets
    config.splashAttackMultiplier = config.splashHealMultiplier = config.splashAttackKillsMultiplier = one;
    config.attackRelevanceMultiplier = config.healRelevanceMultiplier = one;
    for (const SkillType type : {SkillType::Attack, SkillType::Heal})
        config.initialWeights.Add(AiInitialWeightsList{type, {one}});
    for (int i = 0; i < 4; ++i)
        config.elementComparisonWeights.Add(
            ElementComparisonParam{static_cast<ElementComparisonResult>(i), Fix32::FromInt(i + 2)});
    for (int robots = 1; robots <= 3; ++robots)
        config.unitsInPartyLeftWeights.Add(UnitsInPartyLeftParam{robots, Fix32::FromInt(robots + 1)});
    return config;
}

struct BattleAiTest : Fights {};

// The robot has the element fire, and 60 attack and health. Its ability uses all of them.
// 1.5658 = 1 + (sqrt(2) - 1) / (sqrt(3) - 1), because two of three robots are left.
// 1.2122 = 1 + 1 / (1 + ln(1 + 40)), because the robot heals 40 points more than are missing.
TEST_F(BattleAiTest, WeighsAMoveByItsSituation) {
    using enum SkillType;
    using enum TargetType;
    struct Case {
        SkillType type;
        std::string_view step;
        float factor;
        TargetType reach = Single;
        std::size_t robots = 3; // on the target's side
        float hp = 50;          // of 100, for each of them
        ElementType element{};
    };
    for (const Case& c : {Case{Attack, "ElementsComparisonMultiplierStep", 3, Single, 3, 50, ElementType::Earth},
                          Case{Attack, "ElementsComparisonMultiplierStep", 4, Single, 3, 50, ElementType::Water},
                          Case{Attack, "TargetHpLeftAttackMultiplierStep", 0.81f, Single, 3, 20},
                          Case{Attack, "SplashAttackMultiplierStep", 1.5658f, AOE, 2},
                          Case{Attack, "SplashAttackKillsMultiplierStep", 2, AOE, 3, 60},
                          Case{Attack, "SplashAttackKillsMultiplierStep", 1, AOE, 3, 61},
                          Case{Attack, "AttackRelevanceMultiplierStep", 2, Single, 3, 60},
                          Case{Heal, "TargetHpLeftHealMultiplierStep", 4, Single, 3, 20},
                          Case{Heal, "UnitsLeftInPartyMultiplierStep", 2, Single, 1},
                          Case{Heal, "SplashHealMultiplierStep", 1.5658f, AOE, 2},
                          Case{Heal, "HealRelevanceMultiplierStep", 1.2122f, Single, 3, 80}})
        InFight([&](Battle& battle) {
            SCOPED_TRACE(Format("{0} {1}", c.step, c.factor));
            AiDecision decision(battle.player.units.front(), battle.player);
            decision.ownTeam.front().characteristics.attack = decision.ownTeam.front().characteristics.health = 60;
            decision.ownTeam.front().element = ElementType::Fire;
            std::vector<AiRobot>& side = c.type == Attack ? decision.opponents : decision.ownTeam;
            side.erase(side.begin() + static_cast<std::ptrdiff_t>(c.robots), side.end());
            for (AiRobot& robot : side) robot.hp = c.hp, robot.maxHp = 100;
            if (c.type == Attack) side.front().element = c.element;

            OwnAbility own(c.type, SkillEffectName::Stun);
            own.ability.baseParam = "attack";
            own.ability.target = c.reach;
            std::vector<MovePrediction> moves{
                {std::make_shared<AbilityContainer>(own.ability, nullptr, 0), side.front().unit}};
            WeighMoves(moves, c.type, decision, FullWeights());
            float before = 1;
            for (const AiWeightStep& step : moves[0].weightHistory) {
                if (step.name == c.step) {
                    EXPECT_NEAR(step.weight / before, c.factor, 1e-4);
                    return;
                }
                before = step.weight;
            }
            ADD_FAILURE() << "no such step";
        });
}

// The robot and its targets have 100 attack, and 500 of 1000 hit points. The effect lasts for two turns and has the
// value 1/4.
TEST_F(BattleAiTest, ValuesAnAbilityByItsEffects) {
    using enum SkillType;
    using Effect = SkillEffectName;
    struct Case {
        SkillType type;
        Effect effect;
        int power;
        std::size_t targets = 1;
    };
    for (const Case& c : {Case{Attack, Effect::HpRegen, 100}, Case{Attack, Effect::HpRegen, 200, 3},
                          Case{Attack, Effect::Toxic, 100 + 250}, Case{Attack, Effect::Stun, 100 + 200},
                          Case{Attack, Effect::Nerfing, 100 + 50}, Case{Attack, Effect::Targeting, 100 + 50},
                          Case{Heal, Effect::Stun, 1000}, Case{Heal, Effect::Toxic, 1000},
                          Case{Heal, Effect::HpRegen, 1000 + 500}, Case{Heal, Effect::Pump, 1000 + 50},
                          Case{Heal, Effect::IncreaseCrit, 1000 + 208}, Case{Heal, Effect::Stun, 2000, 3}}) {
        SCOPED_TRACE(Format("{0} {1} {2}", c.type, c.effect, c.targets));
        OwnAbility own(c.type, c.effect);
        own.effect.levelValue = {Percent(25)};
        PowerConstants constants;
        constants.maxDebuffChance = constants.maxControlChanceConstant = constants.resistanceCalibrator = 1;
        constants.critChanceCalibrator = 100;
        constants.baseCrit = constants.critDamageCalibrator = 1;
        constants.defenceCalibrator = constants.dotResistCalibrator = constants.battleDefaultElementBonus = 1;
        RecalculatedPowerRobotData robot(*Squad(0).front(), {.attack = 100}, 500, 1000);
        robot.elementCounts.clear();
        if (c.effect == Effect::IncreaseCrit) robot.critRate = 100; // increases the chance from 100 / 225 to 125 / 250
        const std::vector<RecalculatedPowerRobotData> side(c.targets, robot);
        std::vector<const RecalculatedPowerRobotData*> targets;
        for (const auto& target : side) targets.push_back(&target);
        const PowerCalculationTeamsDetails teams{
            .opponentsAverageCav = 25, .aliveOpponentsCount = 3, .alliesSummedAttack = 300};
        EXPECT_NEAR(
            GetRecalculatedModulePower(robot, targets, own.ability, *own.levels.abilityLevelData[0], constants, teams)
                .ToFloat(),
            c.power, 0.5);
    }
}

TEST_F(BattleAiTest, GivesStrongerMovesTheFirstWeights) {
    InFight([](Battle& battle) {
        const AiDecision decision(battle.player.units.front(), battle.player);
        const AbilityPtr ability = battle.player.units.front()->container->GetSkills().back();
        std::vector<MovePrediction> moves;
        for (const float power : {5.0f, 10.0f, 1.0f}) moves.push_back({ability, battle.enemy->units.front(), power});
        const CapturedLog log; // there are fewer weights than moves
        AiConfig config = FullWeights();
        config.initialWeights[0]->weights = {Fix32::FromInt(6), Fix32::FromInt(3)};
        WeighMoves(moves, SkillType::Attack, decision, config);
        std::map<float, float> weights;
        for (const MovePrediction& move : moves) weights[move.skillPower] = move.initialWeight;
        EXPECT_EQ(weights, (std::map<float, float>{{10, 6}, {5, 3}, {1, 0}}));
    });
}

// Without the factors, all moves against a single opponent keep the proportions of their first weights.
TEST_F(BattleAiTest, UsesAMoveAsOftenAsItsWeightDemands) {
    AiConfig config;
    config.targetHpLeftAttackMultiplier = Fix32::FromInt(1);
    const auto weights = [](int first, int second) {
        return List<Fix32>{Fix32::FromInt(first), Fix32::FromInt(second), {}, {}, {}, {}};
    };
    config.initialWeights = {AiInitialWeightsList{SkillType::Attack, weights(3, 1)},
                             AiInitialWeightsList{SkillType::Heal, weights(0, 0)}};
    config.elementComparisonWeights = FullWeights().elementComparisonWeights;
    config.unitsInPartyLeftWeights = FullWeights().unitsInPartyLeftWeights;
    std::map<float, int> chosen; // by the first weight
    for (int seed = 0; seed < 100; ++seed)
        InFight(
            [&](Battle& battle) {
                BattleAi ai(seed);
                ai.MakeTurn(battle.currentRobot, battle.player, config);
                const auto move = ai.TryGetAndClearLastMoveData();
                ASSERT_TRUE(move);
                ++chosen[move->initialWeight];
            },
            {Squad(10).front()});
    EXPECT_EQ(chosen.size(), 2u);
    EXPECT_NEAR(chosen[3], 75, 15);
}

TEST_F(BattleAiTest, SkipsTheTurnWithoutAReadyAttackOrHeal) {
    using enum SkillType;
    for (const auto& [type, cooldown] : {std::pair(Attack, 0), {Heal, 0}, {Buff, 0}, {Attack, 99}}) {
        const OwnAbility own(type, SkillEffectName::Pump);
        own.container->cooldown = cooldown;
        InFight([&](Battle& battle) {
            for (const UnitPtr& enemy : battle.enemy->units) enemy->container->UpdateSkills({own.container});
            for (std::size_t i = 0; i < battle.player.units.size(); ++i) battle.SkipTurn();
            EXPECT_EQ(battle.MovesMade() > 0, type != Buff && cooldown == 0) << type << " " << cooldown;
        });
    }
}

} // namespace
} // namespace vettle

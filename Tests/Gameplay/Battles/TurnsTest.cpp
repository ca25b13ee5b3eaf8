// How turns follow each other, and how a battle ends.
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "Tests/Gameplay/Battles/Fights.h"

namespace vettle {
namespace {

struct TurnsTest : Fights {};

TEST_F(TurnsTest, FastRobotsComeFirstAndOursBeforeEquallyFastOnes) {
    InFight(
        [](Battle& battle) {
            std::vector<std::pair<int, Team>> order;
            for (const UnitPtr& unit : battle.roundSequence)
                order.emplace_back(-unit->container->GetCharacteristics().initiative, unit->team);
            EXPECT_EQ(order.size(), 6u);
            EXPECT_TRUE(std::ranges::is_sorted(order));
        },
        Squad(20));
}

TEST_F(TurnsTest, AUsedAbilityRests) {
    InFight([](Battle& battle) {
        const UnitPtr robot = battle.currentRobot, target = battle.enemy->units.front();
        StunEnemies(battle, 99);
        target->hp.Initialize(1e6f);
        AbilityConfig config = robot->container->GetSkills().back()->Config();
        config.cooldown = 3;
        const auto ability = std::make_shared<AbilityContainer>(config, nullptr, 0);
        robot->container->UpdateSkills({ability, robot->container->GetSkills().back()});
        std::string uses;
        for (int turn = 0; turn < 7; ++turn) {
            uses += ability->IsCooldown() ? '-' : 'x';
            battle.SelectAbility(ability); // refused while it rests
            battle.ClickUnit(target);
            if (battle.currentRobot == robot) battle.SkipTurn();
            SkipUntilTurnOf(robot, battle);
        }
        EXPECT_EQ(uses, "x--x--x");
    });
}

TEST_F(TurnsTest, ADestroyedRobotStaysDestroyed) {
    InFight([](Battle& battle) {
        Unit& robot = *battle.enemy->units.front();
        robot.UpdateState(UnitState::Destroy);
        for (const UnitState state : {UnitState::Idle, UnitState::UnderAttack, UnitState::ReadyForDestroy}) {
            robot.UpdateState(state);
            EXPECT_EQ(robot.GetState(), UnitState::Destroy);
        }
        EXPECT_EQ(robot.hp.TakeDamage(10), 0);
    });
}

TEST_F(TurnsTest, AFallenRobotTakesNoTurnFromTheNextOne) {
    InFight([](Battle& battle) {
        Units turns;
        const Subscription turn = battle.events.On<EventType::OnChangeTurn>().Listen(
            [&](const EventType::OnChangeTurn& change) { turns.push_back(change.robot); });
        const UnitPtr next = battle.roundSequence[1];
        battle.currentRobot->hp.TakeDamage(1e6f);
        battle.SkipTurn();
        ASSERT_FALSE(turns.empty());
        EXPECT_EQ(turns.front(), next);
    });
}

TEST_F(TurnsTest, ARobotThatDestroysTheNextOneDoesNotActAgain) {
    const auto destroy = [](Battle& battle) {
        const UnitPtr robot = battle.currentRobot, enemy = battle.roundSequence[1], next = battle.roundSequence[2];
        Units turns;
        const Subscription turn = battle.events.On<EventType::OnChangeTurn>().Listen(
            [&](const EventType::OnChangeTurn& change) { turns.push_back(change.robot); });
        enemy->hp.TakeDamage(1e6f);
        battle.player.StartExecutingAbilityOnTarget(robot, robot->container->GetSkills().back(), enemy);
        ASSERT_FALSE(turns.empty());
        EXPECT_EQ(turns.front(), next);
    };
    InFight(destroy, Squad(10), {Squad(20).front()});
}

TEST_F(TurnsTest, TheHealthierSideWinsAfterTheLastMove) {
    struct Case {
        float ourDamage, theirDamage; // as a share of the hit points
        bool isWon;
    };
    for (const Case& c : {Case{0, 0.5f, true}, Case{0.5f, 0.25f, false}, Case{0.5f, 0.5f, false}}) {
        const SimulatedFight fight = InFight([&](Battle& battle) {
            for (const UnitPtr& unit : battle.player.units) unit->hp.TakeDamage(c.ourDamage * unit->hp.GetDefaultHp());
            for (const UnitPtr& unit : battle.enemy->units)
                unit->hp.TakeDamage(c.theirDamage * unit->hp.GetDefaultHp());
            battle.SetMaxMoveCount(battle.MovesMade());
            battle.SkipTurn();
            EXPECT_TRUE(battle.IsBattleFinished());
        });
        EXPECT_EQ(fight.IsWon(), c.isWon) << c.ourDamage << " against " << c.theirDamage;
    }
}

TEST_F(TurnsTest, IfBothSidesFallTogetherTheBattleIsLost) {
    for (const bool isPoisoned : {false, true}) {
        const auto fall = [&](Battle& battle) {
            const UnitPtr robot = battle.currentRobot, enemy = battle.enemy->units.front();
            EffectConfig poison = Config().effects["toxic"];
            poison.tickTrigger = EffectTickTrigger::TurnEnd;
            if (isPoisoned) robot->skills.AddSkillEffect(poison, {1e6f, 1e6f}, 0, 1);
            robot->skills.EnableEffectsTick();
            enemy->hp.TakeDamage(1e6f);
            battle.player.StartExecutingAbilityOnTarget(robot, robot->container->GetSkills().back(), enemy);
            EXPECT_TRUE(battle.IsBattleFinished());
        };
        const RobotContainers squad = Squad(20);
        EXPECT_EQ(InFight(fall, {squad[1]}, {squad[0]}).IsWon(), !isPoisoned);
    }
}

TEST_F(TurnsTest, AutoplayNeedsThePermissionOfTheModeAndOfThePlayer) {
    for (const auto& [isAllowed, isUnlocked] : {std::pair(true, true), {true, false}, {false, true}})
        InFight([&](Battle& battle) {
            battle.autoplay.isFeatureEnabled = isAllowed;
            battle.autoplay.isUnlocked = isUnlocked;
            std::string changes;
            const Subscription change =
                battle.autoplay.onStateChanged.Listen([&](bool isOn) { changes += isOn ? "on " : "off "; });
            for (const bool isOn : {true, true, false})
                battle.events.Raise(EventType::OnAutobattleUpdate{.isOn = isOn});
            const bool hasPlayed = isAllowed && isUnlocked;
            EXPECT_EQ(changes, hasPlayed ? "on off " : "");
            EXPECT_EQ(battle.autoplay.isUsedAtLeastOnce, hasPlayed);
            EXPECT_EQ(battle.IsBattleFinished(), hasPlayed);
        });
}

} // namespace
} // namespace vettle

#include "App/GameHost.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/UITurnsSequenceComponent.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct PlainBattle : Battle {
    using Battle::Battle;
    GameMode GetGameMode() const override { return GameMode::Any; }
};

// The grown player's squad fights two waves. There is no battle scene, only the HUD.
struct BattleHudTest : testing::Test {
    BattleHudTest() {
        game.RunUntil([&] { return game.Shows<WindowBase>(); }, 5s);
        game.Run(1s);
        Services().map.SetCurrentMapType(MapSectorType::Junkyard);
        const auto level = Services().map.levels.GetLevelContainerAsync(1);
        game.Run(1s);
        LevelContainer waves = *level.Result();
        waves.waves = {waves.waves[0], waves.waves[0]};
        RobotContainers& squad = Services().robots.selectedRobots;
        squad = Services().squads.GetSquadRobotContainers();
        const SharedGameConfig& config = game.backend.Player().Config();
        battle =
            std::make_shared<PlainBattle>(BattleSurroundings{.events = Services().events,
                                                             .config = config,
                                                             .selectedRobots = squad,
                                                             .presentation = std::make_shared<BattlePresentation>(),
                                                             .abilities = &Services().abilities},
                                          waves, BattleStartParams{config.battleModesConfig[LevelModes::PVE], 1, true});
        Services().ui.OpenWindowWithLoadingScreenAsync<SagaBattleHudWindow>();
        game.Run(500ms);
        battle->Initialize();
        for (int i = 0; i < std::ssize(squad); ++i)
            Services().events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
        battle->enemy->SpawnWave();
        Services().events.Raise(EventType::OnStartBattle{});
        game.Run(1s);
    }
    ~BattleHudTest() override { battle->Dispose(); }

    // The tiles of the turn bar, in their order.
    std::vector<UITurnsSequenceElement*> Tiles() { return Hud().FindAllBelow<UITurnsSequenceElement>(); }
    Node& Hud() { return game.Get("SagaBattleHudWindow"); }
    bool IsPlayersTurn() const { return battle->currentRobot && battle->currentRobot->team == Team::Player; }
    // Uses the first attack that is ready on the first enemy.
    void PlayTurn() {
        game.RunUntil([&] { return IsPlayersTurn() || !game.Shows<SagaBattleHudWindow>(); }, 20s);
        game.Run(700ms);
        const AbilityContainers& skills = battle->currentRobot->container->GetSkills();
        const auto ready = std::ranges::find_if(skills, [](const auto& skill) {
            return !skill->IsCooldown() && skill->Config().skillType == SkillType::Attack;
        });
        if (ready == skills.end()) return battle->SkipTurn();
        game.Tap("abilitiesHolder/" + (*ready)->Config().abilityId.String() + "/button");
        battle->ClickUnit(battle->enemy->units.front());
        game.Run(500ms);
    }

    GameHost game{{.files = GrownPlayer()}};
    std::shared_ptr<Battle> battle;
};

TEST_F(BattleHudTest, TurnBarShowsTheFightersOfEachWave) {
    const std::size_t fighters = battle->player.units.size() + battle->enemy->units.size();
    EXPECT_EQ(Tiles().size(), fighters);
    game.SavePicture("build/Pictures/battle-hud.png");
    int turns = 0;
    while (battle->enemy->WaveIndex() == 0 && ++turns < 60) PlayTurn();
    game.Run(3s);
    EXPECT_EQ(Tiles().size(), battle->player.units.size() + battle->enemy->units.size());
    EXPECT_EQ(game.Text("waveText"), "Wave 2/2") << "after " << turns << " turns";
    Services().events.Raise(EventType::OnNextWave{}); // its fighters are still on their way
    game.Tap("turnsSequenceButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<UnitsInfoWindow>()) << "it would be empty";
}

TEST_F(BattleHudTest, StunnedRobotStaysGreyInTheNextWave) {
    const auto countGrey = [&] {
        return std::ranges::count_if(Tiles(), [](const UITurnsSequenceElement* tile) {
            return tile->FindAllBelow<RobotPortrait>().front()->tint != Color();
        });
    };
    const auto& effects = game.backend.Player().Config().effects;
    EffectConfig stun = *std::ranges::find(effects, SkillEffectName::Stun, &EffectConfig::effectName);
    stun.duration = 99;
    battle->player.units.back()->skills.AddSkillEffect(stun, {}, 0, 1);
    EXPECT_EQ(countGrey(), 1);
    for (int turns = 0; turns < 60 && battle->enemy->WaveIndex() == 0; ++turns) PlayTurn();
    game.Run(3s);
    EXPECT_EQ(countGrey(), 1);
}

TEST_F(BattleHudTest, SwitchesStayVisibleDuringAnAttack) {
    Services().events.Raise(EventType::OnBattleEffectUpdate{.state = false});
    game.Run(1s);
    EXPECT_EQ(game.Get("SagaBattleHudWindow/topHolder").group.alpha, 0);
    for (const Node* node = &game.Get("autobattleUiComponent/switchButton"); node; node = node->Parent())
        EXPECT_GT(node->group.alpha, 0.4f) << node->Path();
}

TEST_F(BattleHudTest, AbilityIsSelectedOnceAndNeverDuringItsCooldown) {
    game.RunUntil([&] { return IsPlayersTurn(); }, 10s);
    game.Run(700ms);
    std::vector<std::string> chosen;
    Services().abilities.onSkillSelected.Add(
        [&](const auto& ability) { chosen.push_back(ability->Config().abilityId.String()); });
    const auto& first = battle->currentRobot->container->GetSkills().front();
    const std::string button = "abilitiesHolder/" + first->Config().abilityId.String() + "/button";
    game.Tap(button);
    game.Tap(button);
    EXPECT_THAT(chosen, testing::SizeIs(1));
    first->UseSkill();
    Services().events.Raise(EventType::OnSkillUpdate{.state = true}); // this rebuilds the buttons
    game.Run(500ms);
    game.Tap(button);
    EXPECT_THAT(chosen, testing::SizeIs(1));
}

// Rain of Oil heals its target far more than the others.
TEST_F(BattleHudTest, AbilityAsksForATargetIfTheChoiceMatters) {
    Services().abilities.SelectSkill(Services().abilities.GetAbilityContainerById(AbilityId("rain_of_oil"), 0));
    EXPECT_EQ(game.Text("chosenTitle"), "Tap a target");
}

TEST_F(BattleHudTest, AbilityShowsItsRemainingCooldown) {
    game.RunUntil([&] { return IsPlayersTurn(); }, 10s);
    game.Run(700ms);
    AbilityContainer& ability = *battle->currentRobot->container->GetSkills().front();
    const Node& button = game.Get("abilitiesHolder/" + ability.Config().abilityId.String());
    const Node& turns = *button.FindNode("button/cooldownText");
    for (const int cooldown : {3, 2, 1, 0}) {
        ability.cooldown = cooldown + 1;
        ability.CooldownRefresh();
        game.Run(2s);
        EXPECT_EQ(turns.IsActive(), cooldown > 0) << cooldown;
        EXPECT_EQ(turns.Find<Label>()->text, std::to_string(cooldown));
    }
}

TEST_F(BattleHudTest, DestroyedRobotLeavesTheTurnOrderOfTheOthers) {
    game.RunUntil([&] { return IsPlayersTurn(); }, 10s);
    game.Run(1s);
    std::vector<UITurnsSequenceElement*> tiles = Tiles();
    const auto isWaiting = [&](const UnitPtr& unit) { return unit != battle->currentRobot; };
    (*std::ranges::find_if(battle->player.units, isWaiting))->hp.TakeDamage(1e9f);
    battle->SkipTurn();
    game.RunUntil([&] { return Tiles().size() < tiles.size(); }, 20s);
    const std::vector<UITurnsSequenceElement*> left = Tiles();
    std::erase_if(tiles, [&](auto* tile) { return !HasItem(left, tile); });
    EXPECT_GT(left.size(), 2u);
    EXPECT_EQ(left, tiles);
}

TEST_F(BattleHudTest, LeavingTheBattleClosesTheHud) {
    game.Tap("SagaBattleHudWindow/pauseButton");
    game.Tap("LeaveBattlePopUp/stayButton");
    game.Run(1s);
    EXPECT_TRUE(game.Shows<SagaBattleHudWindow>());
    game.Tap("SagaBattleHudWindow/pauseButton");
    game.Tap("LeaveBattlePopUp/retreatButton");
    game.Run(2s);
    EXPECT_FALSE(game.Shows<SagaBattleHudWindow>());
}

TEST_F(BattleHudTest, TargetsStayMarkedWhenThePlayerStays) {
    game.RunUntil([&] { return IsPlayersTurn(); }, 10s);
    const Unit& enemy = *battle->enemy->units.front();
    const AbilityContainers& skills = battle->currentRobot->container->GetSkills();
    battle->SelectAbility(
        *std::ranges::find(skills, SkillType::Attack, [](const auto& skill) { return skill->Config().skillType; }));
    ASSERT_EQ(enemy.marker, MarkerType::UnderAttack);
    game.Tap("SagaBattleHudWindow/pauseButton");
    EXPECT_EQ(enemy.marker, MarkerType::None);
    game.Tap("LeaveBattlePopUp/stayButton");
    EXPECT_EQ(enemy.marker, MarkerType::UnderAttack);
    EXPECT_TRUE(battle->currentRobot->isActing);
}

TEST_F(BattleHudTest, BackKeyClosesTheLeaveQuestionDuringALesson) {
    const auto lesson = Services().input.BlockBackKey();
    game.Tap("SagaBattleHudWindow/pauseButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<LeaveBattlePopUp>());
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_FALSE(game.Shows<LeaveBattlePopUp>());
    EXPECT_TRUE(game.Shows<SagaBattleHudWindow>());
    game.engine.input.PressKey(Key::Back); // opens no question: the lesson needs the player in the battle
    game.Run(1s);
    EXPECT_FALSE(game.Shows<LeaveBattlePopUp>());
}

TEST_F(BattleHudTest, DefeatClosesTheLeaveQuestion) {
    game.Tap("SagaBattleHudWindow/pauseButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<LeaveBattlePopUp>());
    Services().events.Raise(EventType::OnDefeat{});
    game.Run(1s);
    EXPECT_FALSE(game.Shows<LeaveBattlePopUp>());
}

TEST_F(BattleHudTest, NewFighterIsSortedByInitiative) {
    RobotContainers robots = Services().robots.selectedRobots;
    const auto initiative = [](const auto& robot) { return robot->GetCharacteristics().initiative; };
    std::ranges::sort(robots, std::greater(), initiative);
    ASSERT_EQ(robots.size(), 3u);
    const auto unit = [&](std::size_t i) { return TurnSequenceUnit{robots[i]->Id(), robots[i], Team::Player}; };
    auto& bar = Build<UITurnsSequenceComponent>(Hud(), "bar");
    bar.SetupSequence({unit(0), unit(2)});
    bar.UpdateUnits({unit(0), unit(1), unit(2)}, Team::Player);
    EXPECT_THAT(bar.GetActiveUnits(), testing::UnorderedElementsAreArray(robots));
    // some robots have the same initiative
    EXPECT_TRUE(std::ranges::is_sorted(bar.GetActiveUnits(), std::greater(), initiative));
}

} // namespace
} // namespace vettle

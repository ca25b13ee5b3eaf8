// Campaign fights with all their animations. Pictures are in build/Pictures/Fight.
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/BattleScene.h"
#include "Gameplay/BattleViews/BattleViews.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Services/Events/EventService.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UICoreProvider.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct TestBattle : Battle {
    using Battle::Battle;
    GameMode GetGameMode() const override { return GameMode::Saga; }
    void HandleBattleFinished(BattleEndResult result) override {
        Battle::HandleBattleFinished(result);
        isOver = true;
    }
    bool isOver = false;
};

struct SeenFightTest : testing::Test {
    SeenFightTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 10s);
        const Running load(Services().sceneLoader.LoadAsync(SceneName::Battle));
        game.Run(1s);
        game.Find<WorkshopHUD>()->SetActive(false);
    }
    ~SeenFightTest() override {
        if (battle) battle->Dispose();
    }

    void Begin(const std::string& level, LevelDifficulty difficulty = LevelDifficulty::Easy, int seed = 1) {
        const auto data = game.engine.catalogue.LoadNow<LevelStaticData>("LevelStaticData/" + level);
        Begin(ToLevelContainer(data.Asset(), difficulty), seed);
    }
    void Begin(const LevelContainer& level, int seed) {
        if (battle) battle->Dispose();
        RobotContainers& robots = Services().robots.selectedRobots;
        robots = Services().robots.GetRobotContainers();
        Loop::Current().random.Seed(seed);
        const SharedGameConfig& config = Services().backend.Player().Config();
        battle =
            std::make_shared<TestBattle>(BattleSurroundings{Services().events, config, robots,
                                                            hasViews ? CreateBattleViews(level.levelEnvironment)
                                                                     : std::make_shared<BattlePresentation>()},
                                         level, BattleStartParams{config.battleModesConfig[LevelModes::PVE], seed});
        Services().cameras.ChangeVirtualCamera(CameraType::BattleCamera);
        battle->Initialize();
        battle->autoplay.isFeatureEnabled = true;
        for (int i = 0; i < std::ssize(robots); ++i)
            Services().events.Raise(EventType::OnSelectUnit{.state = true, .id = robots[i]->Id(), .index = i});
        battle->enemy->SpawnWave();
        game.Run(1s);
        Services().events.Raise(EventType::OnAutobattleUpdate{.isOn = isAutomatic});
        Services().events.Raise(EventType::OnStartBattle{});
    }
    void Watch(const std::string& name, int count, Duration apart = 100ms) {
        for (int i = 0; i < count; ++i) {
            game.SavePicture(Format("build/Pictures/Fight/{0}-{1}.png", name, 100 + i));
            game.Run(apart);
        }
    }

    GameHost game{{.files = GrownPlayer()}};
    std::shared_ptr<TestBattle> battle;
    bool hasViews = true;
    bool isAutomatic = true;
};

TEST_F(SeenFightTest, SavesPicturesOfAnAttack) {
    Begin("Junkyard_3");
    Watch("blow", 20);
    EXPECT_GT(battle->MovesMade(), 0);
}

TEST_F(SeenFightTest, BlowDoesNotFlash) {
    game.engine.screen.Resize({320, 180});
    const auto brightness = [&] { // the average of the green light, from 0 to 255
        const Picture picture = game.engine.TakePicture();
        int sum = 0;
        for (int y = 0; y < picture.Height(); ++y)
            for (int x = 0; x < picture.Width(); ++x) sum += static_cast<int>(picture.At(x, y) >> 8 & 0xff);
        return sum / (picture.Height() * picture.Width());
    };
    Begin("Junkyard_3");
    const int before = brightness();
    int brightest = 0;
    for (int frame = 0; frame < 75; ++frame) {
        game.Run(20ms);
        brightest = std::max(brightest, brightness());
    }
    EXPECT_GT(battle->MovesMade(), 0);
    EXPECT_LT(brightest, before + 30);
}

// This includes the bosses, which appear in the last wave.
TEST_F(SeenFightTest, FlyingTextsStayOnTheScreen) {
    const Screen& screen = game.engine.screen;
    for (const char* name : {"Junkyard_12", "GarageSales_12", "Downtown_12"}) {
        SCOPED_TRACE(name);
        const auto data = game.engine.catalogue.LoadNow<LevelStaticData>(Format("LevelStaticData/{0}", name));
        LevelContainer level = ToLevelContainer(data.Asset(), LevelDifficulty::Easy);
        level.waves = {level.waves[level.waves.Size() - 1]};
        Begin(level, 1);
        float top = 0;
        for (int frame = 0; frame < 150; ++frame) {
            if (frame % 10 == 8) Watch(Format("{0}-{1}", name, frame), 1, {});
            game.Run(100ms);
            for (TextPopUp* text : game.Find<BattleScene>()->FindAllBelow<TextPopUp>())
                top = std::max(top, screen.ToScreen(*text, {0, text->Top()}).y);
        }
        EXPECT_LE(top, screen.Pixels().y + 40) << "a little more than the screen, since the camera shakes";
    }
}

// Also at a small target such as a rat, and from the enemy's side.
TEST_F(SeenFightTest, ShotFliesTowardsItsTarget) {
    isAutomatic = false;
    Begin("Junkyard_5");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    BattleScene& scene = *game.Find<BattleScene>();
    const UnitPtr robot = battle->player.units.front(), rat = battle->enemy->units.front();
    for (const auto& [name, from, at] : {std::tuple("ember_shot", robot, rat), std::tuple("npc_spit", rat, robot)}) {
        SCOPED_TRACE(name);
        const std::size_t before = scene.Children().size();
        const AbilityPtr ability = Services().abilities.GetAbilityContainerById(AbilityId(name), 0);
        scene.skill.ShowAsync({from, {at}, at, ability, [] {}});
        game.RunUntil([&] { return scene.Children().size() > before; }, 3s);
        const Node& shot = *scene.Children().at(before);
        const Vector2 target = shot.ToWorld().Inverse()(Vector2(scene.Find(at)->CentrePoint().Position()));
        EXPECT_GT(target.x, 0);
        EXPECT_NEAR(target.y, 0, 20);
        game.Run(3s);
    }
}

TEST_F(SeenFightTest, MissIsNotShownAsACriticalHit) {
    isAutomatic = false;
    Begin("Junkyard_5");
    game.Find<BattleScene>()->ShowHit(battle->enemy->units.front(), {.finalDamage = {}, .isCrit = true});
    game.Run(100ms);
    EXPECT_NE(game.Tree().find("Missed"), std::string::npos);
}

TEST_F(SeenFightTest, AbilitiesWriteLargeNumbersLikeBlows) {
    isAutomatic = false;
    Begin("Junkyard_5");
    BattleScene& scene = *game.Find<BattleScene>();
    const SharedGameConfig& config = Services().backend.Player().Config();
    const UnitPtr robot = battle->player.units.front(), rat = battle->enemy->units.front();
    const auto burning = std::make_shared<SkillEffect>(*config.effects.Find(EffectId("burning")));
    burning->valuePreview = 1234;
    scene.ShowEffectAsync(robot, burning, true);
    const auto* const cataclysm = config.passiveAbilitiesConfig.Find(PassiveAbilityId("cataclysm"));
    scene.ShowPassiveAsync({.robot = robot, .ability = cataclysm, .damage = {{rat, 5678.0f}}});
    game.Run(100ms);
    EXPECT_NE(game.Tree().find("Burning -1,234"), std::string::npos);
    EXPECT_NE(game.Tree().find("-5,678"), std::string::npos);
}

TEST_F(SeenFightTest, TapOnAnEnemySelectsTheTarget) {
    isAutomatic = false;
    Begin("Junkyard_3");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    const UnitPtr enemy = battle->enemy->units.back();
    const float hp = enemy->hp.GetCurrentHp();
    const int moves = battle->MovesMade(); // an enemy may have acted first
    const AbilityContainers& skills = battle->currentRobot->container->GetSkills();
    battle->SelectAbility(*std::ranges::find_if(
        skills, [](const auto& skill) { return skill->Config().skillType == SkillType::Attack; }));
    game.Run(100ms);
    const UnitView& view = *game.Find<BattleScene>()->Find(enemy);
    const auto tap = [&] { game.TapAt(game.engine.screen.ToScreen(view.Figure(), view.Figure().PointAt("head"))); };
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(Services().uiCore.uiCanvas,
                                                               {.description = "explains it"});
    game.Run(1s);
    tap(); // closes the tooltip
    game.Run(100ms);
    EXPECT_EQ(battle->MovesMade(), moves);
    tap();
    game.RunUntil([&] { return enemy->hp.GetCurrentHp() < hp; }, 5s);
    EXPECT_LT(enemy->hp.GetCurrentHp(), hp);
}

TEST_F(SeenFightTest, RobotCallsThePlayerOnlyUntilItActs) {
    isAutomatic = false;
    Begin("Junkyard_3");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    game.Run(1s);
    const UnitPtr robot = battle->currentRobot;
    const Node& call = *game.Find<BattleScene>()->Find(robot)->FindNode("turnPlate");
    EXPECT_TRUE(call.IsActive() && call.group.alpha == 1);
    const AbilityContainers& skills = robot->container->GetSkills();
    battle->SelectAbility(
        *std::ranges::find(skills, SkillType::Attack, [](const auto& skill) { return skill->Config().skillType; }));
    battle->ClickUnit(battle->enemy->units.front());
    game.Run(100ms);
    bool isCalling = false;
    game.RunUntil(
        [&] {
            isCalling |= call.IsActive() && call.group.alpha > 0;
            return battle->currentRobot != robot;
        },
        10s);
    EXPECT_FALSE(isCalling);
}

// Otherwise its sound would be heard, and the music that it lowers could return behind the result.
TEST_F(SeenFightTest, NoBlowLandsAfterThePlayerHasLeft) {
    isAutomatic = false;
    Begin("Junkyard_3");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    const AbilityContainers& skills = battle->currentRobot->container->GetSkills();
    battle->SelectAbility(
        *std::ranges::find(skills, SkillType::Attack, [](const auto& skill) { return skill->Config().skillType; }));
    battle->ClickUnit(battle->enemy->units.front());
    game.Run(100ms);
    battle->FinishStartedBattle(BattleEndResult::Defeat);
    const BattleScene& scene = *game.Find<BattleScene>();
    for (int frame = 0; frame < 60; ++frame) {
        game.Run(16ms);
        ASSERT_FALSE(scene.camera.isHeld) << frame;
    }
}

// The player may compare several abilities.
TEST_F(SeenFightTest, RobotKeepsItsArmRaisedWhileThePlayerChooses) {
    isAutomatic = false;
    Begin("Junkyard_3");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    const RobotFigure& robot = game.Find<BattleScene>()->Find(battle->currentRobot)->Figure();
    const float lowered = robot.PointAt("right_hand").y;
    const AbilityContainers& skills = battle->currentRobot->container->GetSkills();
    battle->SelectAbility(skills.at(0));
    game.Run(1s);
    for (const int next : {1, 0}) {
        battle->SelectAbility(skills.at(next));
        game.Run(50ms);
        EXPECT_GT(robot.PointAt("right_hand").y, lowered + 20);
    }
}

TEST_F(SeenFightTest, OnlyValidTargetsCanBeSelected) {
    isAutomatic = false;
    Begin("Junkyard_3");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 60s);
    const UnitPtr robot = battle->currentRobot;
    const auto ally = std::ranges::find_if(battle->player.units, [&](const UnitPtr& unit) { return unit != robot; });
    const AbilityConfig* const buff = battle->Config().abilitiesConfig.Find("overheat");
    battle->SelectAbility(std::make_shared<AbilityContainer>(*buff, nullptr, 0));
    battle->ClickUnit(*ally);
    EXPECT_EQ(battle->MovesMade(), 0);
    battle->ClickUnit(robot);
    EXPECT_EQ(battle->MovesMade(), 1);
}

TEST_F(SeenFightTest, RobotWithoutAReadyAbilitySkipsItsTurn) {
    isAutomatic = false;
    Begin("Junkyard_3");
    for (const auto& robot : battle->selectedRobots)
        for (const auto& skill : robot->GetSkills()) skill->cooldown = 100;
    game.RunUntil([&] { return battle->RoundIndex() > 0; }, 60s);
    EXPECT_GT(battle->RoundIndex(), 0);
}

// Animations, the length of a frame and missing assets must not change the result of a fight.
TEST_F(SeenFightTest, EndsLikeTheSameFightWithoutAnimations) {
    const auto fight = [this](int seed, Duration frame, float speed) {
        Begin(Format("{0}_{1}", seed % 2 ? "Junkyard" : "GarageSales", seed + 1), LevelDifficulty::Easy, seed);
        Services().timeScale.SetTimeScale(speed);
        for (Duration passed; passed < 900s && !battle->isOver; passed = passed + frame) game.engine.Frame(frame);
        EXPECT_TRUE(battle->isOver);
        return std::tuple(battle->MovesMade(), battle->player.GetHpPercentLeft(), battle->enemy->GetHpPercentLeft());
    };
    const auto compareAll = [&] {
        for (int seed = 0; seed < 12; ++seed) {
            SCOPED_TRACE(seed);
            hasViews = false;
            const auto withoutViews = fight(seed, 16ms, 1);
            hasViews = true;
            EXPECT_EQ(fight(seed, Seconds(0.015 * (seed + 1)), seed % 3 ? 1 : 2), withoutViews);
        }
    };
    compareAll();
    for (const char* key : {"Effect/HitMetal", "PopUp/Damage", "Effect/Destroy", "Battleground/Junkyard"})
        game.engine.catalogue.SimulateFault(key, {.fails = true});
    game.engine.loop.animations = std::make_shared<AnimationLibrary>("{}");
    compareAll();
}

// Data, pictures, sounds and animations go missing one after another.
TEST_F(SeenFightTest, EndsWithMissingDataAndAssets) {
    Random random(7);
    const auto any = [&](auto count) { return random.Range(0, static_cast<int>(count)); };
    std::vector<std::string> assets{"Sounds/Blow", "Sounds/ColdJet", "Sounds/FallsApart"};
    for (const char* folder : {"Effect", "PopUp", "Battleground"})
        for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Layouts") / folder))
            assets.push_back(Format("{0}/{1}", folder, file.path().stem().string()));
    nlohmann::json animations = nlohmann::json::parse(ReadGameFile("Content/Animations/Robot.json"));
    nlohmann::json& poses = animations["skeletons"]["Robot"];
    const auto level = game.engine.catalogue.LoadNow<LevelStaticData>("LevelStaticData/Junkyard_12");

    std::deque<EnemyStaticData> enemies;
    for (int i = 0; i < 40; ++i) {
        game.engine.catalogue.SimulateFault(assets[any(assets.size())], {.fails = true});
        if (i % 4 == 3 && !poses.empty()) poses.erase(any(poses.size()));
        game.engine.loop.animations = std::make_shared<AnimationLibrary>(animations.dump());
        LevelContainer incomplete = ToLevelContainer(level.Asset(), LevelDifficulty::Easy);
        List<UnitLevelData>& wave = incomplete.waves[any(incomplete.waves.Size())].entities;
        ConfigRefBase& row = wave[any(wave.Size())].unit;
        EnemyStaticData& enemy = enemies.emplace_back(*static_cast<const DataRef<EnemyStaticData>&>(row));
        row = ConfigRefBase(enemy.id, i % 5 ? &enemy : nullptr);
        if (i % 5 == 1) enemy.skeletonStaticData = {};
        if (i % 5 == 2) enemy.abilityStaticData = Empty;
        if (i % 5 == 3) enemy.id = Text("nobody");
        SCOPED_TRACE(i);
        Begin(incomplete, i);
        for (Duration passed; passed < 900s && !battle->isOver; passed = passed + 100ms) game.engine.Frame(100ms);
        ASSERT_TRUE(battle->isOver);
    }
}

} // namespace
} // namespace vettle

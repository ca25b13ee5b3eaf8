// A battle of any mode is interrupted at any frame. It must end, cost its price once, pay its reward once, and leave
// the robots unchanged.
#include "App/GameHost.h"
#include "Features/Battle/BattleState.h"
#include "Features/Narrative/UINarrative.h"
#include "Features/Tower/TowerService.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/BossFightNpcPreview.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/StaticData/BattleData.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/PlainMode.h"
#include "Tests/App/SlowPresentation.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// These tests replace the boss fight's screen by an empty one. This service provides the event and the enemies.

struct EmptyScreen : WindowBase {
    EmptyScreen() : WindowBase(Absent) {}
};

struct BossFight : IBossFightService {
    static const BossFightEventModel* Event() {
        for (const auto& [id, event] : Services().backend.Player().Events())
            if (const auto* const boss = dynamic_cast<const BossFightEventModel*>(&*event)) return boss;
        return nullptr;
    }
    std::optional<ModelGuid> GetCurrentEventId() const override { return Event()->id; }
    std::optional<LevelWaveStaticData> TryCreateWave(int) const override {
        return Services().assetLoader.LoadNow<TutorialLevelStaticData>("TutorialLevelStaticData")->waves.Last();
    }
    void SetLastBattleResult(const BossFightBattleResultData&) override {}
};

Task<std::optional<LevelContainer>> LoadBossLevelAsync() {
    LevelContainer level;
    level.waves = {*BossFight().TryCreateWave(1)};
    co_return level;
}

VETTLE_ENUM(Interruption, ConnectionLost = 0, Paused, GivenUp, Left, Replaced, Closed);

class BattleGame {
public:
    BattleGame(LevelModes mode, bool hasViews, MemoryFiles files) : _mode(mode), _hasViews(hasViews) {
        Start(std::move(files));
    }

    void EnterScene() {
        GameServices& services = Services();
        if (_mode != LevelModes::Tutorial) { // the tutorial's battle starts by itself after the intro
            services.map.SetCurrentMapType(MapSectorType::Junkyard);
            services.map.SetCurrentLevelIndex(1);
            services.map.SetLevelMode(_mode);
            if (_mode == LevelModes::Tower) Towers().Select(TowerId("General"), 0);
            services.states.Enter<LoadLevelState>(SceneName::Battle);
        }
        _game->RunUntil([] { return Services().states.IsActive<BattleState>(); }, 20s);
        _game->RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 20s);
        _battle = CurrentBattle();
    }
    // Enters a battle, pays its price and starts it.
    void EnterBattle() {
        EnterScene();
        GameServices& services = Services();
        Battle& battle = *CurrentBattle();
        // otherwise the lesson waits for the player's taps
        if (_mode == LevelModes::Tutorial) services.tutorial.Abort();
        if (_mode == LevelModes::PVE) StartFromScreen(battle);
        if (_mode >= LevelModes::Tournament) ChooseRobotsAndPay(battle);
        battle.autoplay.isFeatureEnabled = battle.autoplay.isUnlocked = true;
        services.events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
        if (!battle.IsBattleStarted()) services.events.Raise(EventType::OnStartBattle{});
    }

    void Begin(Interruption what) {
        switch (what) {
        case Interruption::ConnectionLost: return _game->SetFault("loss:+ConnectionLost*1");
        case Interruption::Paused: return Services().timeScale.Pause();
        case Interruption::GivenUp:
            if (const auto battle = _battle.lock()) battle->FinishStartedBattle(battle->GetLeaveBattleResult());
            return;
        case Interruption::Left:
            if (Services().states.IsActive<BattleState>()) Services().states.Enter<LoadLevelState>(SceneName::Workshop);
            return;
        case Interruption::Replaced: _game->SetFault("new-device*1"); return _game->SetFault("loss:+ConnectionLost*1");
        case Interruption::Closed: return StartAgain();
        }
    }
    static void End(Interruption what) {
        if (what == Interruption::Paused) Services().timeScale.Resume();
    }

    void Kill() { StartWith(FilesOfKilled(*_game)); }

    void Pass(Duration span) { _game->Run(span); }
    // Continues until the battle has a result or no longer exists.
    void FinishBattle() {
        const auto isOver = [&] {
            PressContinueButtons();
            return results > 0 || _battle.expired() || CurrentBattle() != _battle.lock();
        };
        RunUntil(isOver, 400s);
        Pass(500ms);
    }
    void GoHome() {
        const auto isAtHome = [&] {
            PressContinueButtons();
            if (!_game->backend.Connection().IsConnected() || !Services().curtain.ActiveSources().empty()) return false;
            const SceneName scene = Services().sceneLoader.CurrentScene();
            if (scene == SceneName::Battle || scene == SceneName::Map)
                Services().states.Enter<LoadLevelState>(SceneName::Workshop);
            return _game->Shows<WorkshopHUD>();
        };
        RunUntil(isAtHome, 120s);
        Pass(3s); // the server compares the player's state once a second
        if (_mode != LevelModes::Tutorial) EXPECT_TRUE(Services().ui.IsTopWindow(UIId::WorkshopHUD)) << _game->Tree();
    }

    // Everything that a battle can cost or pay.
    std::vector<std::int64_t> Possessions() const {
        const PlayerModel& player = _game->backend.Player();
        std::vector<std::int64_t> all;
        for (const CurrenciesType type : ValuesOf<CurrenciesType>()) all.push_back(player.Currencies().GetAmount(type));
        all.push_back(player.TrophyRoad().currentPlayerExperience);
        all.push_back(player.Towers().TryGetLastCompletedRoomIndex("General").value_or(-1));
        if (const auto* league = player.TournamentState(); league && league->battleAccess)
            all.push_back(league->battleAccess->currentFreeBattles);
        if (const auto* boss = BossFight::Event()) {
            all.push_back(boss->ticketState->currentAmount);
            all.push_back(boss->completedBattlesCount);
        }
        return all;
    }
    std::vector<std::pair<Text, CharacteristicsData>> Robots() const {
        std::vector<std::pair<Text, CharacteristicsData>> robots;
        for (const auto& robot : Services().robots.GetRobotContainers())
            robots.emplace_back(robot->Id(), robot->GetCharacteristics());
        return robots;
    }
    MemoryFiles Files() { return FilesOf(*_game); }
    GameHost& Host() { return *_game; }
    static std::shared_ptr<Battle> CurrentBattle() { return Services().gameFactory.CurrentBattle(); }

    int results = 0; // results that the player has seen

private:
    void RunUntil(const std::function<bool()>& condition, Duration atMost) {
        try {
            _game->RunUntil(condition, atMost);
        } catch (const std::runtime_error& error) {
            const auto battle = CurrentBattle();
            ADD_FAILURE() << error.what() << " in the step " << (battle ? ToName(battle->GetState()) : "-") << "\n"
                          << _game->Tree();
        }
    }
    void Start(MemoryFiles files) {
        _subscriptions.clear();
        _game.emplace(GameOptions{.files = std::move(files)});
        auto& device = static_cast<TestDevice&>(*_game->device);
        // the boss event starts tomorrow
        if (_mode == LevelModes::BossFight) device.setClock.Set(device.clock.UtcNow() + 24h);
        AddTemplate<EmptyScreen>(_game->engine.catalogue, "MiniUpgradeWindow");
        _game->RunUntil([this] { return _game->engine.loop.services != nullptr; }, 5s);
        GameServices& services = Services();
        const auto registerMode = [&]<class BattleClass>(LevelModes mode, UIId screen, auto load, bool hasWave) {
            auto& registered = services.battleModes.Register<PlainMode<BattleClass>>(mode);
            registered.screen = screen;
            registered.load = load;
            registered.hasWave = hasWave;
            registered.bossFight = &_bossFight;
        };
        registerMode.operator()<BossFightBattle>(LevelModes::BossFight, UIId::MiniUpgradeWindow, LoadBossLevelAsync,
                                                 false);
        if (!_hasViews)
            services.gameFactory.createViews = [](const TemplateId&) { return std::make_shared<SlowPresentation>(); };
        const auto count = [this](const auto&) { ++results; };
        _subscriptions.push_back(services.events.On<EventType::OnVictory>().Listen(count));
        _subscriptions.push_back(services.events.On<EventType::OnDefeat>().Listen(count));
        _subscriptions.push_back(services.events.On<EventType::OnRetreat>().Listen(count));
        const auto isThere = [this] {
            PressContinueButtons();
            return Services().states.IsActive<BattleState>() || // a new player starts in a battle
                   (_game->Shows<WorkshopHUD>() &&
                    Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1));
        };
        _game->RunUntil(isThere, 60s);
    }
    void StartAgain() {
        _game->engine.loop.application.quitting.Raise();
        StartWith(Files());
    }
    void StartWith(MemoryFiles files) {
        _subscriptions.clear();
        _game.reset();
        Start(std::move(files));
    }

    void StartFromScreen(const Battle& battle) {
        const auto isQuiet = [this] {
            PressContinueButtons();
            return !_game->Shows<UINarrative>();
        };
        RunUntil(isQuiet, 30s);
        _game->Tap("SagaSelectionRobotWindow/confirmSelectionButton");
        RunUntil([&] { return battle.IsBattleStarted(); }, 30s);
    }
    void ChooseRobotsAndPay(Battle& battle) {
        GameServices& services = Services();
        List<ModuleTemplateId> skeletons = Empty;
        for (const auto& robot : services.robots.GetRobotContainers()) {
            if (services.robots.selectedRobots.size() == 3) break;
            services.robots.AddSelectRobot(robot);
            skeletons.Add(robot->Data().skeletonModuleId);
            services.events.Raise(
                EventType::OnSelectUnit{.state = true,
                                        .id = robot->Id(),
                                        .index = static_cast<int>(services.robots.selectedRobots.size()) - 1});
        }
        const auto pay = [&](const Poly<PlayerActionRoot>& action) {
            EXPECT_EQ(services.backend.ExecuteAction(action), ActionResult::Success);
        };
        if (_mode == LevelModes::Tower) {
            Towers().Challenge(*Towers().Selected());
            pay(StartTowerBattleAction("General", 1, skeletons));
        }
        if (_mode == LevelModes::Tournament) pay(TournamentLeagueStartBattleAction());
        if (_mode == LevelModes::BossFight) pay(StartBossFightBattleAction(BossFight::Event()->id, skeletons));
        if (_mode == LevelModes::Tower || _mode == LevelModes::BossFight) {
            battle.enemy->SpawnWave();
            battle.ShowWave();
        }
    }
    // Presses the buttons that a player needs to continue.
    void PressContinueButtons() const {
        for (const char* path :
             {"PrivacyPolicyPopup/acceptButton", "UINarrative/skipButton", "ConnectionLostPopup/bigLayout/button"}) {
            const Node* const node = _game->engine.stage.FindActive(path);
            Button* const button = node ? node->Find<Button>() : nullptr;
            if (button && button->CanBePressed()) button->Click();
        }
    }

    const LevelModes _mode;
    const bool _hasViews;
    BossFight _bossFight;
    std::vector<Subscription> _subscriptions;
    std::optional<GameHost> _game;
    std::weak_ptr<Battle> _battle;
};

// The files of a player who has unlocked the mode.
const MemoryFiles& PlayerFor(LevelModes mode) {
    static const MemoryFiles beginner;
    static const MemoryFiles inLeague = [] {
        BattleGame game(LevelModes::PVE, false, GrownPlayer());
        Session& session = game.Host().backend.Connection();
        TournamentFeatureUnlockReward unlock;
        unlock.isTournamentUnlock = true;
        Grant(game.Host(), {unlock});
        game.Pass(3s);
        session.Send(Poly<BackendMessage>(PlayerRefreshTournamentLeagueEnemiesRequest()));
        game.Pass(1s);
        PlayerTournamentLeaguePrepareBattleRequest request;
        request.enemyParticipantId =
            game.Host().backend.Player().TournamentState()->matchmaking->enemies[0].participantId;
        session.Send(Poly<BackendMessage>(request));
        game.Pass(1s);
        return game.Files();
    }();
    static const MemoryFiles onBossDay = [] { // the day of the boss event, after the daily gift has been claimed
        BattleGame game(LevelModes::BossFight, false, GrownPlayer());
        game.Pass(5s);
        EnterWorkshop(game.Host());
        return game.Files();
    }();
    switch (mode) {
    case LevelModes::Tutorial: return beginner;
    case LevelModes::Tournament: return inLeague;
    case LevelModes::BossFight: return onBossDay;
    default: return GrownPlayer();
    }
}

struct InterruptedBattles : testing::TestWithParam<LevelModes> {};

TEST_P(InterruptedBattles, EndAndPayExactlyOnce) {
    const LevelModes mode = GetParam();
    const int count = GetTestOption("VETTLE_INTERRUPTIONS", 8); // a higher number searches longer
    std::set<std::vector<std::int64_t>> expected;
    for (const BattleEndResult result :
         {BattleEndResult::Victory, BattleEndResult::Defeat, BattleEndResult::LeftGame}) {
        BattleGame game(mode, false, PlayerFor(mode));
        game.EnterBattle();
        if (result != BattleEndResult::LeftGame) BattleGame::CurrentBattle()->FinishStartedBattle(result);
        game.GoHome();
        expected.insert(game.Possessions());
    }
    for (int seed = 1; seed <= count && !HasFailure(); ++seed) {
        std::mt19937 random(static_cast<unsigned>(seed));
        const auto randomBelow = [&](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };
        const bool hasViews = randomBelow(4) == 0;
        const auto first = static_cast<Interruption>(randomBelow(6)),
                   second = static_cast<Interruption>(randomBelow(6));
        const bool hasSecond = randomBelow(2) == 0 && second != first;
        const bool isOver = randomBelow(4) == 0; // the interruption comes while the result is shown
        const Duration before = randomBelow(hasViews ? 20000 : 5000) * 1ms, between = randomBelow(300) * 1ms;
        SCOPED_TRACE(Format("{0}: {1} {5}after {2} s{3}{4}", seed, first, ToSeconds(before),
                            hasSecond ? Format(" and {0} after {1} s", second, ToSeconds(between)) : "",
                            hasViews ? ", with views" : "", isOver ? "when it is over " : ""));
        BattleGame game(mode, hasViews, PlayerFor(mode));
        const auto robots = game.Robots();
        game.EnterBattle();
        if (isOver) game.FinishBattle();
        game.Pass(before);
        game.Begin(first);
        game.Pass(between);
        if (hasSecond) {
            game.Begin(second);
            game.Pass(randomBelow(3000) * 1ms);
            BattleGame::End(second);
        }
        BattleGame::End(first);
        game.FinishBattle();
        // these can end the battle without a result
        const auto endsIt = [](Interruption what) { return what >= Interruption::Left; };
        if (!isOver && (endsIt(first) || (hasSecond && endsIt(second))))
            EXPECT_LE(game.results, 1);
        else
            EXPECT_EQ(game.results, 1);
        game.GoHome();
        EXPECT_THAT(expected, testing::Contains(game.Possessions()));
        if (mode != LevelModes::Tutorial) EXPECT_EQ(game.Robots(), robots);
    }
}

TEST_P(InterruptedBattles, VictoryCountsWhenTheGameIsKilled) {
    const auto win = [](bool isKilled) {
        BattleGame game(GetParam(), false, PlayerFor(GetParam()));
        game.EnterBattle();
        BattleGame::CurrentBattle()->FinishStartedBattle(BattleEndResult::Victory);
        game.Pass(32ms);
        if (isKilled) game.Kill();
        game.GoHome();
        return game.Possessions();
    };
    EXPECT_EQ(win(true), win(false));
}

// Loses the connection when a fighter dies. For one frame, the session has ended, but no event has reported it yet.
struct DisconnectingPresentation : BattlePresentation {
    Task<> ShowDeathAsync(UnitPtr) override {
        Services().backend.Connection().faults.Set("loss:+ConnectionLost*1");
        return NextFrame();
    }
};

TEST(InterruptedBattle, IsWonWhenTheConnectionIsLostAtTheLastEnemy) {
    BattleGame game(LevelModes::PVE, false, GrownPlayer());
    Services().gameFactory.createViews = [](const TemplateId&) {
        return std::make_shared<DisconnectingPresentation>();
    };
    game.EnterBattle();
    game.FinishBattle();
    EXPECT_GT(Services().map.GetCurrentMapLevelProgress(LevelDifficulty::Easy, 1), 0);
}

// The player closes the game while choosing robots.
TEST(InterruptedBattle, IsNotReportedToAnalyticsBeforeItBegins) {
    BattleGame game(LevelModes::PVE, false, GrownPlayer());
    game.EnterScene();
    game.Host().engine.loop.application.quitting.Raise();
    const auto& calls = game.Host().device->productAnalytics.calls;
    EXPECT_EQ(std::ranges::count(calls, "Battle_finished", &AnalyticsCall::name), 0);
}

// All events of a battle carry the same battle number.
TEST_P(InterruptedBattles, AnalyticsReportEachBattleOnce) {
    const LevelModes mode = GetParam();
    BattleGame game(mode, false, PlayerFor(mode));
    game.EnterBattle();
    game.FinishBattle();
    game.Host().engine.loop.application.quitting.Raise(); // the player closes the game on the result screen
    std::map<std::string, int> events;
    std::set<std::int64_t> battles;
    std::string where;
    for (const AnalyticsCall& call : game.Host().device->productAnalytics.calls) {
        if (!call.name.starts_with("Battle_")) continue;
        ++events[call.name];
        battles.insert(std::get<std::int64_t>(call.values.front().second));
        if (call.name != "Battle_finished") continue;
        for (const auto& [name, value] : call.values) {
            if (!name.starts_with("mode") && name != "enemy") continue;
            const auto* const text = std::get_if<std::string>(&value);
            where += (text ? *text : std::to_string(std::get<std::int64_t>(value))) + " ";
        }
    }
    EXPECT_EQ(events["Battle_user_setup"], 3);
    EXPECT_GT(events["Battle_skill_used"], 1);
    EXPECT_EQ(events["Battle_finished"], 1);
    EXPECT_EQ(battles.size(), 1u);
    switch (mode) {
    case LevelModes::PVE: EXPECT_EQ(where, "PVE Junkyard Easy 1 npc "); break;
    case LevelModes::Tutorial: EXPECT_EQ(where, "Tutorial npc "); break;
    case LevelModes::Tower: EXPECT_EQ(where, "Tower general 1 npc "); break;
    case LevelModes::BossFight: EXPECT_EQ(where, "boss_fight toxic npc "); break;
    case LevelModes::Tournament: {
        const auto& opponent = *game.Host().backend.Player().TournamentState()->activeBattle;
        EXPECT_EQ(where, Format("Tournament {0} ", opponent.enemyParticipantId));
    }
    }
}

TEST(BossFightPreview, StaysUntilTheFightStarts) {
    BattleGame game(LevelModes::BossFight, true, GrownPlayer());
    game.EnterScene();
    auto& battle = dynamic_cast<BossFightBattle&>(*BattleGame::CurrentBattle());
    battle.ShowNpcPreview();
    battle.ShowNpcPreview();
    game.Pass(2s);
    GameHost& host = game.Host();
    host.SavePicture("build/Pictures/BossFightPreview.png");
    EXPECT_EQ(host.engine.stage.Root().FindAllBelow<BossFightNpcPreview>().size(), 1u);
    battle.CleanupSession();
    game.Pass(100ms);
    EXPECT_FALSE(host.Find<BossFightNpcPreview>());
}

INSTANTIATE_TEST_SUITE_P(Modes, InterruptedBattles, testing::ValuesIn(ValuesOf<LevelModes>()),
                         [](const auto& mode) { return ToName(mode.param); });

} // namespace
} // namespace vettle

// A player who loses the connection during a lesson, closes the game or is interrupted must end with the same
// possessions as an undisturbed player, and must never wait long for something to tap. By default only a few moments of
// each lesson are tried. To try all:
//     VETTLE_DISTURBANCES=1000 build/game/AppTests --gtest_filter='*DisturbedLessons*'
#include "App/GameHost.h"
#include "Features/Battle/BattleState.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Device/Device.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/NewsService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Simulation/SimulatedPlayer.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using enum TutorialType;

struct DisturbedLesson {
    const char* name;
    TutorialType type; // None: the lesson of a hub, which leads to more than one feature
    // the trophy road level that the player has just reached; 0: a lesson of the first hour
    int level = 0;
    const char* where = nullptr; // the screen on which the lesson ends
};
void PrintTo(const DisturbedLesson& lesson, std::ostream* out) { *out << lesson.name; }

using Possessions = std::map<std::string, std::int64_t>;

Possessions PossessionsOf(const PlayerModel& player) {
    Possessions all;
    for (const CurrenciesType type : ValuesOf<CurrenciesType>())
        all[ToName(type)] = player.Currencies().GetAmount(type);
    all["experience"] = player.TrophyRoad().currentPlayerExperience;
    for (const auto& module : player.Inventory().modules)
        all["part " + module->TemplateId().String()] = module->DisplayLevel();
    for (const auto& robot : player.Robots().robots) {
        all["robot " + robot->skeletonModuleId.String()] = 1;
        for (const auto& part : {robot->torsoModuleId, robot->headModuleId, robot->legsModuleId,
                                 robot->leftHandModuleId, robot->rightHandModuleId})
            if (!part.IsNull()) all["worn " + part.String()] = 1;
    }
    for (const auto& sector : player.Map().sectorsData)
        for (const auto& level : sector->levelCompletionData)
            all[Format("level {0} {1}", sector->mapSectorType, level->level)] = level->GetStars();
    for (const auto& sector : player.Map().sectorsData)
        for (int level = 1; level <= sector->levelCompletionData.Size(); ++level)
            all[Format("talk {0} {1}", sector->mapSectorType, level)] =
                sector->IsNarrativeCompleted(LevelDifficulty::Easy, level, MapDialogueType::PostBattleWin);
    all["phase"] = static_cast<int>(player.Tutorial().mainTutorialPhase);
    for (const Text& id : player.Tutorial().ids)
        // the next lesson may show the story, too
        if (!id.String().starts_with("Story_")) all["lesson " + id.String()] = 1;
    return all;
}

// Energy recharges during the lesson, up to its limit.
bool HasRecharged(const std::string& name, std::int64_t one, std::int64_t other) {
    if (name != ToName(CurrenciesType::Battergy)) return false;
    const RechargeableConfig& energy = GameContent::Get().config->rechargeableConfigs[CurrenciesType::Battergy];
    return std::max(one, other) < energy.rechargeLimit && std::abs(one - other) <= energy.rechargeAmount;
}

std::string Difference(Possessions wanted, Possessions got) {
    std::string text;
    for (const auto& [name, amount] : wanted) got.try_emplace(name, 0);
    for (const auto& [name, amount] : got)
        if (amount != wanted[name] && !HasRecharged(name, amount, wanted[name]))
            text += Format("{0}: {1} instead of {2}\n", name, amount, wanted[name]);
    return text;
}

// Follows one lesson. The files belong to a player who is about to start it.
class Pupil {
public:
    Pupil(const DisturbedLesson& lesson, const MemoryFiles& files) : _lesson(lesson) { Start(files); }

    // Follows the lesson until it ends or `isEnough` returns true.
    void Follow(const std::function<bool()>& isEnough = [] { return false; }) {
        for (int look = 0; look < 600 && !end && !isEnough(); ++look) {
            const int before = Taps();
            _player->Look();
            if (Taps() == before) TapTowardsFeature();
            Watch(Taps() > before);
        }
    }
    void Disturb(std::string_view how) {
        if (how == "level") { // reached with experience that the player has just received
            if (FindTarget("ScrollRewardsTransparentWindow")) GoToTrophyRoad("test");
            return;
        }
        if (how == "payment") {
            Services().news.AddGift("mail", {CurrencyReward(CurrenciesType::Vettle, 100)});
            return Services().news.onNews.Raise();
        }
        if (how != "closed") return _game->SetFault(how);
        _game->engine.loop.application.quitting.Raise();
        Start(FilesOf(*_game));
    }
    void Pass(Duration time) {
        _game->Run(time);
        Watch(true);
    }
    void Leave() { // only one game can exist at a time
        if (_player) _taps += _player->taps;
        _next = {};
        _won = {};
        _player.reset();
        _game.reset();
    }

    int Taps() const { return _taps + (_player ? _player->taps : 0); }
    std::string Tree() const { return _game->Tree(); }
    MemoryFiles Files() { return FilesOf(*_game); }
    const std::string& LastStep() const { return _player->LastStep(); }

    std::optional<Possessions> end; // the possessions when the lesson ended; null: it has not ended
    bool hasWon = false;
    float longestWait = 0; // in seconds, without anything to tap
    std::string stepBeforeLongestWait;

private:
    void Start(const MemoryFiles& files) {
        Leave();
        _game.emplace(GameOptions{.files = files});
        _player.emplace(*_game);
        _game->RunUntil([this] { return _game->backend.PlayerUnchecked() && Loop::Current().services; }, 5s);
        // Messages of this lesson appear before the first step of the next one.
        _next = Services().tutorial.onTutorialStepCompleted.Listen([this](TutorialType next, const std::string&) {
            if (_lesson.level == 0 && next != _lesson.type && Services().tutorial.IsTutorialCompleted(_lesson.type))
                Finish();
        });
        _won = Services().events.On<EventType::OnVictory>().Listen([this](const auto&) { hasWon = true; });
        _lastTap = Now();
    }
    void Finish() {
        if (end) return;
        end = PossessionsOf(_game->backend.Player());
        // after phase 1, a film comes instead
        if (_lesson.type != Tutorial_Phase_1) (*end)["victories seen"] = _hasSeenVictory;
    }
    float Now() const { return _game->engine.loop.clocks.Time(Clock::Real); }

    // Taps towards the lesson's feature while no lesson guides the player.
    void TapTowardsFeature() {
        const bool isOnRoad = Services().ui.IsTopWindow(UIId::TrophyRoadWindow) && Services().input.GetInputState();
        if (_lesson.level == 0) { // these lessons only need to leave the trophy road
            if (isOnRoad) _player->CloseTopmost();
            return;
        }
        std::vector<const char*> ways{"TrophyRoadPremiumRewardWindow/toFeatureButton", "TrophyRoadItem/claimButton",
                                      "readyToClaimHolder/trophyRoadClaimRewardsButton"};
        if (_lesson.type == Autoplay)
            ways = {"SagaSelectionRobotWindow/confirmSelectionButton", "SagaLevelInfoPopup/challengeButton",
                    "levelPoints/0", "HubWindow/card/button", "WorkshopHUD/battleButton"};
        for (const char* way : ways)
            if (Node* const node = FindTarget(way); node && _game->IsInReach(*node)) {
                _game->Tap(*node);
                ++_taps;
                return;
            }
        if (isOnRoad || !Services().tutorial.IsTutorialActive()) _player->CloseTopmost(); // closes welcome pop-ups
    }

    // Measures how long the player has nothing to tap, without fights and scene changes, and notices the end of the
    // lesson.
    void Watch(bool hasTapped) {
        const GameServices& services = Services();
        _hasSeenVictory |= services.ui.IsOpenedWindow(UIId::VictoryWindow);
        const bool isFighting = services.states.IsActive<BattleState>();
        const bool isLost = !_game->backend.Connection().IsConnected(); // the game shows a message about it
        if (hasTapped || isFighting || isLost || !services.curtain.IsHidden()) _lastTap = Now();
        if (Now() - _lastTap > longestWait) {
            longestWait = Now() - _lastTap;
            stepBeforeLongestWait = _player->LastStep();
        }
        const ITutorialService& lessons = services.tutorial;
        const bool isLearnt = _lesson.type == None || lessons.IsTutorialCompleted(_lesson.type);
        const bool isThere = !_lesson.where || _game->engine.stage.FindActive(_lesson.where);
        const bool isBusy = lessons.IsTutorialActive() || (isFighting && !_lesson.where);
        if (!isLearnt || !isThere || isBusy || !services.input.GetInputState()) return;
        if (_lesson.level == 0 && _lesson.type != Tutorial_Phase_7) return;
        _game->Run(3s); // rewards come on arrival, and mails open in the workshop
        EXPECT_TRUE(_player->GoHome()) << Tree();
        Finish();
    }

    const DisturbedLesson _lesson;
    std::optional<GameHost> _game;
    std::optional<ObedientPlayer> _player;
    Subscription _next, _won;
    bool _hasSeenVictory = false;
    int _taps = 0;
    float _lastTap = 0;
};

void Do(GameHost& game, const Poly<PlayerActionRoot>& action) {
    ASSERT_EQ(game.backend.ExecuteAction(action), ActionResult::Success);
}

// A player who has completed everything that comes before the lesson.
MemoryFiles PlayerBefore(const DisturbedLesson& lesson) {
    if (lesson.type == Tutorial_Phase_7) { // phase 7 starts with what phase 6 leaves behind
        const DisturbedLesson before{.name = "before", .type = Tutorial_Phase_6};
        Pupil pupil(before, PlayerBefore(before));
        pupil.Follow();
        return pupil.Files();
    }
    GameHost game{{.files = lesson.level > 0 ? GrownPlayer() : MemoryFiles()}};
    if (lesson.level == 0) game.Tap("PrivacyPolicyPopup/acceptButton");
    game.Run(2s);
    Do(game, AssignCurrentMapSectorAction(MapSectorType::Junkyard)); // as the intro does
    const PlayerModel& player = game.backend.Player();
    for (int phase = 1; lesson.level == 0 && phase < static_cast<int>(lesson.type); ++phase) {
        const auto done = static_cast<MainTutorialPhase>(phase);
        if (phase > 1) Do(game, SyncTutorialStepStateAction(done, "first", "Scrapjaw"));
        Do(game, AddCompletedTutorialAction(ToName(done)));
        constexpr std::array fights{MainTutorialPhase::Tutorial_Phase_2, MainTutorialPhase::Tutorial_Phase_4,
                                    MainTutorialPhase::Tutorial_Phase_5};
        const auto fight = std::ranges::find(fights, done);
        if (fight == fights.end()) continue;
        Services().map.CompletePveLevel(MapSectorType::Junkyard, static_cast<int>(fight - fights.begin()) + 1, 3);
        game.Run(1s);
    }
    if (lesson.level == 0) return FilesOf(game);
    const int aim = player.Config().trophyRoadLevels[lesson.level].experience + 10;
    Grant(game, {PlayerExperienceReward(aim - player.TrophyRoad().currentPlayerExperience)});
    const int claimed = lesson.type == Autoplay ? lesson.level : lesson.level - 1;
    for (int level = 1; level <= claimed; ++level)
        Do(game, ConsumeTrophyRoadItemRewardsAction(level, CheatRewardSource));
    return FilesOf(game);
}

struct DisturbedLessons : testing::TestWithParam<DisturbedLesson> {};

TEST_P(DisturbedLessons, EndWithTheSamePossessions) {
    constexpr float longestStart = 5.5f; // in seconds, until a new game shows something to tap
    const MemoryFiles files = PlayerBefore(GetParam());
    Pupil undisturbed(GetParam(), files);
    undisturbed.Follow();
    ASSERT_TRUE(undisturbed.end) << undisturbed.LastStep() << "\n" << undisturbed.Tree();
    undisturbed.Leave();

    constexpr int afterVictory = -1;
    struct Moment {
        int taps;
        Duration later;
        std::string disturbance;
    };
    std::vector<Moment> moments;
    for (int taps = undisturbed.hasWon ? afterVictory : 0; taps < undisturbed.Taps(); ++taps)
        for (const Duration later : {Duration(50ms), Duration(700ms), Duration(2s)})
            for (const std::string how :
                 {"loss:+ConnectionLost*1", "loss:NoInternetConnection*1", "closed", "level", "payment"})
                // closing the game during a fight counts as a defeat
                if (how != "closed" || GetParam().type != Autoplay) moments.push_back({taps, later, how});
    const int count = std::min<int>(GetTestOption("VETTLE_DISTURBANCES", 3), std::ssize(moments));
    const int seed = GetTestOption("VETTLE_SEED", 1);
    for (int i = 0; i < count; ++i) {
        const auto& [taps, later, how] = moments[(i * moments.size() / count + seed) % moments.size()];
        SCOPED_TRACE(Format("{0} {1} s after tap {2}", how, ToSeconds(later), taps));
        Pupil pupil(GetParam(), files);
        pupil.Follow([&] { return taps == afterVictory ? pupil.hasWon : pupil.Taps() >= taps; });
        const std::string step = pupil.LastStep();
        pupil.Pass(later);
        pupil.Disturb(how);
        pupil.Follow();
        EXPECT_TRUE(pupil.end) << step << ", " << pupil.LastStep() << "\n" << pupil.Tree();
        if (!pupil.end) continue;
        EXPECT_EQ(Difference(*undisturbed.end, *pupil.end), "") << step;
        EXPECT_LE(pupil.longestWait, std::max(undisturbed.longestWait, longestStart))
            << step << ", " << pupil.stepBeforeLongestWait;
    }
}

// The player taps a button but can't pay, and closes the "Not enough" pop-up.
TEST(BrokeInALesson, PlayerReceivesTheMissingCurrency) {
    struct Case {
        TutorialType lesson;
        const char* before; // the screen on which the player loses the currency
        CurrenciesType missing;
    };
    for (const Case& c : {Case{Tutorial_Phase_2, "SagaLevelInfoPopup", CurrenciesType::Battergy},
                          Case{Tutorial_Phase_4, "SagaLevelInfoPopup", CurrenciesType::Battergy},
                          Case{Tutorial_Phase_5, "SagaLevelInfoPopup", CurrenciesType::Battergy},
                          Case{Tutorial_Phase_5, "dropX1", CurrenciesType::PrintKey}}) {
        SCOPED_TRACE(Format("{0}, {1}", c.lesson, c.before));
        const DisturbedLesson lesson{.name = "broke", .type = c.lesson};
        const MemoryFiles files = PlayerBefore(lesson);
        Pupil undisturbed(lesson, files);
        undisturbed.Follow();
        ASSERT_TRUE(undisturbed.end) << undisturbed.Tree();
        undisturbed.Leave();
        Pupil broke(lesson, files);
        broke.Follow([&c] { return Stage::Current().FindActive(c.before) != nullptr; });
        ASSERT_FALSE(broke.end);
        (void)Services().backend.ExecuteAction(UpdateCurrencyAction(c.missing, 0, true, 0));
        broke.Follow();
        ASSERT_TRUE(broke.end) << broke.Tree();
        EXPECT_EQ(Difference(*undisturbed.end, *broke.end), "");
        EXPECT_LE(broke.longestWait, std::max(undisturbed.longestWait, 4.0f) + 0.5f) << broke.stepBeforeLongestWait;
    }
}

INSTANTIATE_TEST_SUITE_P(
    Of, DisturbedLessons,
    testing::Values(DisturbedLesson{"Phase1", Tutorial_Phase_1}, DisturbedLesson{"Phase2", Tutorial_Phase_2},
                    DisturbedLesson{"Phase3", Tutorial_Phase_3}, DisturbedLesson{"Phase4", Tutorial_Phase_4},
                    DisturbedLesson{"Phase5", Tutorial_Phase_5}, DisturbedLesson{"Phase6", Tutorial_Phase_6},
                    DisturbedLesson{"Phase7", Tutorial_Phase_7}, DisturbedLesson{"Autoplay", Autoplay, 3},
                    DisturbedLesson{"Idle", FeatureUnlockTutorial_IdleIncome, 3},
                    DisturbedLesson{"Tower", None, 5, "TowerMenuWindow"},
                    DisturbedLesson{"Season", None, 9, "SeasonPassWindow"},
                    DisturbedLesson{"League", None, 11, "TournamentHUD"},
                    DisturbedLesson{"Artifacts", FeatureUnlockTutorial_Artifacts, 15, "RobotWindow"},
                    DisturbedLesson{"Plant", FeatureUnlockTutorial_ProcessingPlant, 19, "ProcessingPlantWindow"}),
    [](const auto& lesson) { return std::string(lesson.param.name); });

} // namespace
} // namespace vettle

// A new player taps only what is highlighted, and "next", from the first picture of the intro to the workshop. Then the
// player unlocks one feature after the other without closing the game.
#include "App/GameHost.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/UnseenVictory.h"
#include "Features/Narrative/UINarrative.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Tutorial/TutorialPanel.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Device/Device.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct FirstHourCase {
    const char* name;
    const char* language = "en";
    Vector2 pixels;
    bool loses = false;
    // For the evening after the first hour
    bool opensFeatures = true; // opens each new feature at once; false: chooses "Later"
    bool looksAround = false;  // opens the settings before claiming the first level
    bool claimsAtOnce = false; // claims many levels in a row
};
class FirstHour : public testing::TestWithParam<FirstHourCase> {};

// The steps of the first lessons in the analytics, in their order. They show how far each player got.
static std::vector<std::string> ReportedSteps(const Device& device) {
    std::vector<std::string> steps;
    for (const AnalyticsCall& call : device.productAnalytics.calls)
        if (call.name == "Tutorial_progress") steps.push_back(std::get<std::string>(call.values.at(0).second));
    std::erase_if(steps, [](const std::string& step) { return !step.starts_with('T'); });
    return steps;
}

// Sorts by number: "T5_11_Home" comes after "T5_9_Battle".
static std::pair<int, int> OrderOfStep(const std::string& step) {
    std::pair<int, int> order;
    std::sscanf(step.c_str(), "T%d_%d", &order.first, &order.second);
    return order;
}

// Gives the experience for a level of the trophy road.
static void Earn(GameHost& game, int level) {
    const PlayerModel& player = game.backend.Player();
    const int missing =
        player.Config().trophyRoadLevels[level].experience - player.TrophyRoad().currentPlayerExperience;
    if (missing > 0) Grant(game, {PlayerExperienceReward(missing)});
}

static void ClaimLevels(GameHost& game, ObedientPlayer& player, const FirstHourCase& how) {
    while (!GetReadyToClaimLevels(game.backend.Player()).empty()) {
        if (!game.Shows<TrophyRoadWindow>()) game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
        game.Tap("TrophyRoadItem/claimButton");
        const auto isFeature = [&] { return game.Shows<TrophyRoadPremiumRewardWindow>(); };
        for (int look = 0; look < 20 && !isFeature(); ++look) {
            if (look > 3 && Services().ui.IsTopWindow(UIId::TrophyRoadWindow)) break;
            player.Look();
        }
        for (int tap = 0; tap < 5 && isFeature(); ++tap) { // the window ignores taps until it has appeared
            game.Run(1s);
            game.Tap(how.opensFeatures ? "TrophyRoadPremiumRewardWindow/toFeatureButton"
                                       : "TrophyRoadPremiumRewardWindow/confirmButton");
            game.Run(1s);
        }
        const bool staysOnRoad = how.claimsAtOnce && game.Shows<TrophyRoadWindow>();
        if (!staysOnRoad) ASSERT_TRUE(player.GoHome()) << player.LastStep() << "\n" << game.Tree();
    }
    ASSERT_TRUE(player.GoHome()) << player.LastStep() << "\n" << game.Tree();
}

static void SpendEvening(GameHost& game, ObedientPlayer& player, const FirstHourCase& how) {
    if (how.looksAround) {
        game.Tap("WorkshopHUD/settingsButton");
        game.Tap("SettingsWindow/closeButton");
        ASSERT_TRUE(player.GoHome()) << player.LastStep() << "\n" << game.Tree();
    }
    for (const int level : {3, 7, 9, 11}) {
        if (!how.claimsAtOnce || level == 11) {
            Earn(game, level);
            ASSERT_NO_FATAL_FAILURE(ClaimLevels(game, player, how)) << level;
        }
    }
}

TEST_P(FirstHour, FollowingTheHighlightsLeadsToTheWorkshop) {
    GameHost game({.pixels = GetParam().pixels});
    Services().localization.SetLanguage(GetParam().language);
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game, GetParam().name, GetParam().loses);
    ITutorialService& tutorial = Services().tutorial;
    for (int look = 0; look < 3000 && !player.HasFinishedTutorial(); ++look) player.Look();
    game.Run(3s);
    game.SavePicture(std::string("build/Pictures/") + GetParam().name + "/end.png");
    EXPECT_TRUE(tutorial.IsLastPhaseCompleted()) << "the player is in " << tutorial.GetCurrentTutorialType() << "\n"
                                                 << game.Tree();
    EXPECT_FALSE(tutorial.IsTutorialActive());
    EXPECT_TRUE(Services().input.GetInputState());
    EXPECT_FALSE(Services().popups.HasActivePopup()) << "a pop-up is open after the last lesson";
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
    EXPECT_TRUE(TutorialPanels<TutorialPanel>().empty());

    const std::vector<std::string> steps = ReportedSteps(*game.device);
    EXPECT_TRUE(std::ranges::is_sorted(steps, {}, OrderOfStep)) << testing::PrintToString(steps);
    const char* const end = GetParam().loses ? "_Lost" : "_Won";
    EXPECT_EQ(std::ranges::count_if(steps, [&](const std::string& step) { return step.ends_with(end); }), 4);

    ASSERT_TRUE(player.GoHome()) << player.LastStep() << "\n" << game.Tree();
    ASSERT_NO_FATAL_FAILURE(SpendEvening(game, player, GetParam()));
    game.SavePicture(std::string("build/Pictures/") + GetParam().name + "/evening.png");
}

// Restarts the game once at each step.
TEST(FirstHourBroken, RestartAtAnyStepStillLeadsToTheWorkshop) {
    std::set<std::string> steps;
    MemoryFiles files;
    for (int start = 0; start < 100; ++start) {
        GameHost game({.files = files});
        if (start == 0) game.Tap("PrivacyPolicyPopup/acceptButton");
        ObedientPlayer player(game);
        int look = 0;
        do player.Look();
        while (++look < 1500 && !player.HasFinishedTutorial() &&
               (player.LastStep().empty() || !steps.insert(player.LastStep()).second));
        ASSERT_LT(look, 1500) << player.LastStep() << "\n" << game.Tree();
        const std::vector<std::string> reported = ReportedSteps(*game.device);
        EXPECT_TRUE(std::ranges::is_sorted(reported, {}, OrderOfStep)) << testing::PrintToString(reported);
        EXPECT_EQ(std::ranges::count(game.device->productAnalytics.calls, "PlayerEventIncidentRecorded",
                                     &AnalyticsCall::name),
                  0);
        if (!player.HasFinishedTutorial()) {
            files = FilesOf(game);
            continue;
        }
        const PlayerModel& model = game.backend.Player();
        EXPECT_GE(steps.size(), 30u);
        EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
        EXPECT_EQ(model.Map().GetSectorProgress(MapSectorType::Junkyard)->levelCompletionData.Size(), 3);
        return;
    }
    FAIL() << "the player never reaches the workshop";
}

// The first battle's window opens before its lesson starts.
TEST(FirstHourBroken, PlayerCannotLeaveTheFirstBattle) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([] { return Services().tutorial.IsTutorialActive(); }, 60s);
    ASSERT_TRUE(game.Shows<SagaBattleHudWindow>());
    EXPECT_FALSE(Stage::Current().FindActive("SagaBattleHudWindow/pauseButton"));
}

// The game ended while it showed the victory with which this lesson ends.
MemoryFiles FilesOfAnUnseenVictory(TutorialType lesson) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game);
    const auto hasWon = [lesson] {
        return Services().ui.IsOpenedWindow(UIId::VictoryWindow) && Services().tutorial.IsTutorialCompleted(lesson);
    };
    for (int look = 0; look < 600 && !hasWon(); ++look) player.Look();
    return FilesOfKilled(game);
}

// The next film begins behind the loading screen. No other screen may appear before it.
TEST(FirstHourBroken, VictoryShownAfterARestartLeadsToTheNextFilm) {
    GameHost game{{.files = FilesOfAnUnseenVictory(TutorialType::Tutorial_Phase_2)}};
    game.Tap("BattleResultWindow/continueButton");
    game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
    game.RunUntil([] { return Services().curtain.group.alpha == 1; }, 5s);
    game.RunUntil([] { return Services().curtain.group.alpha < 1; }, 5s);
    EXPECT_TRUE(game.Shows<UINarrative>());
}

// The player can't open the trophy road until the next lesson has ended.
TEST(FirstHourBroken, VictoryShownAfterARestartDoesNotLeadToTheLockedTrophyRoad) {
    GameHost game{{.files = FilesOfAnUnseenVictory(TutorialType::Tutorial_Phase_5)}};
    game.Tap("BattleResultWindow/continueButton");
    game.RunUntil([&] { return game.Shows<TrophyRoadLevelUpPopup>(); }, 5s);
    EXPECT_EQ(game.Text("TrophyRoadLevelUpPopup/goClaimButton"), "Continue");
}

// The device remembers the victory, but the game ended before a slow disk had saved the fight.
TEST(FirstHourBroken, VictoryThatWasNotSavedIsNotShown) {
    MemoryFiles files;
    {
        GameHost game;
        game.Tap("PrivacyPolicyPopup/acceptButton");
        ObedientPlayer player(game);
        const auto isFighting = [&] {
            return Services().map.GetCurrentLevelIndex() == 2 && game.Shows<SagaBattleHudWindow>();
        };
        for (int look = 0; look < 1500 && !isFighting(); ++look) player.Look();
        ASSERT_TRUE(isFighting()) << player.LastStep();
        RememberVictory(3);
        game.Run(1s);
        files = FilesOfKilled(game);
    }
    GameHost game{{.files = files}};
    game.Run(10s);
    EXPECT_FALSE(Services().ui.IsOpenedWindow(UIId::VictoryWindow));
}

// Loses the connection once at each step.
TEST(FirstHourBroken, ConnectionLossAtAnyStepStillLeadsToTheWorkshop) {
    std::set<std::string> steps;
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game);
    for (int look = 0; look < 12000 && !player.HasFinishedTutorial(); ++look) {
        player.Look();
        if (player.LastStep().empty() || !steps.insert(player.LastStep()).second) continue;
        game.SetFault("loss:NoInternetConnection*1");
    }
    EXPECT_TRUE(player.HasFinishedTutorial()) << player.LastStep() << "\n" << game.Tree();
    EXPECT_GE(steps.size(), 30u);
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
}

// Each fight costs energy. After a lost fight, the player must have as much energy as before.
TEST(FirstHourBroken, ConnectionLossDuringAFightReturnsItsEnergy) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game);
    const ITutorialService& tutorial = Services().tutorial;
    std::shared_ptr<Battle> last;
    std::set<int> balances;
    int fights = 0;
    for (int look = 0; look < 2000 && !tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_2); ++look) {
        player.Look();
        const std::shared_ptr<Battle> battle = tutorial.GetBattle();
        const bool isFighting = battle && battle->GetState() == FightState::StartTurn;
        if (!isFighting || battle == last || !tutorial.IsTutorialActive(TutorialType::Tutorial_Phase_2)) continue;
        last = battle;
        balances.insert(Services().currencies.GetAmount(CurrenciesType::Battergy));
        if (++fights <= 3) game.SetFault("loss:+ConnectionLost*1");
    }
    EXPECT_TRUE(tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_2)) << player.LastStep() << "\n"
                                                                              << game.Tree();
    EXPECT_EQ(fights, 4);
    EXPECT_EQ(balances.size(), 1u) << "a connection loss has changed the energy: " << testing::PrintToString(balances);
}

constexpr Vector2 kDefaultPixels{1920, 1080};
INSTANTIATE_TEST_SUITE_P(
    Players, FirstHour,
    testing::Values(
        FirstHourCase{.name = "FirstHour", .pixels = kDefaultPixels},
        FirstHourCase{
            .name = "FirstHourLost", .language = "de", .pixels = {2520, 1080}, .loses = true, .opensFeatures = false},
        FirstHourCase{.name = "FirstHourCurious", .pixels = {1440, 1080}, .looksAround = true},
        FirstHourCase{.name = "FirstHourHasty", .pixels = kDefaultPixels, .claimsAtOnce = true}),
    [](const auto& player) { return std::string(player.param.name); });

} // namespace
} // namespace vettle

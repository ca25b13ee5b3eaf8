// Lessons about features that the trophy road unlocks, from the announcement to the first use. The player taps what is
// highlighted. Pictures of each step are in build/Pictures.
#include "App/GameHost.h"
#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct FeatureLesson {
    const char* name;
    int level;                       // the trophy road level that unlocks the feature
    TutorialType lesson;             // None: the lesson of a hub, which leads to more than one feature
    CurrenciesType bonusCurrency;    // an additional reward for the first use
    const char* endScreen = nullptr; // the screen on which the lesson ends
    int levelsWon = 0;               // before the player reaches the feature
};

void PrintTo(const FeatureLesson& lesson, std::ostream* out) { *out << lesson.name; }

struct FeatureLessons : testing::TestWithParam<FeatureLesson> {
    // The player has claimed all earlier levels.
    static MemoryFiles PlayerBefore(int level, int levelsWon) {
        GameHost game{{.files = GrownPlayer()}};
        game.Run(2s);
        WinLevels(game, MapSectorType::Junkyard, levelsWon);
        const PlayerModel& player = game.backend.Player();
        const int aim = player.Config().trophyRoadLevels[level].experience + 10;
        Grant(game, {PlayerExperienceReward(aim - player.TrophyRoad().currentPlayerExperience)});
        for (int below = 1; below < level; ++below)
            EXPECT_EQ(game.backend.ExecuteAction(ConsumeTrophyRoadItemRewardsAction(below, CheatRewardSource)),
                      ActionResult::Success);
        return FilesOf(game);
    }

    static void ClaimFeature(GameHost& game) {
        EnterWorkshop(game);
        game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
        game.Tap("TrophyRoadItem/claimButton");
    }

    static void OpenFeature(GameHost& game) {
        ClaimFeature(game);
        game.RunUntil([&] { return game.Shows<TrophyRoadPremiumRewardWindow>(); }, 5s);
        game.Run(2s);
    }
};

TEST_P(FeatureLessons, GuideThePlayerToTheFirstUse) {
    const FeatureLesson& feature = GetParam();
    GameHost game{{.files = PlayerBefore(feature.level, feature.levelsWon)}};
    OpenFeature(game);
    const auto amountOf = [](CurrenciesType type) { return Services().currencies.GetAmount(type); };
    const int before = amountOf(feature.bonusCurrency);
    ObedientPlayer player(game, Format("lesson-{0}", feature.name));
    if (!Services().tutorial.IsTutorialActive()) game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    const auto isOver = [&] { return player.taps > 0 && !Services().tutorial.IsTutorialActive(); };
    for (int look = 0; look < 60 && !isOver(); ++look) player.Look();
    game.Run(3s);
    EXPECT_TRUE(isOver()) << player.LastStep() << "\n" << game.Tree();
    if (constexpr const char* kClose = "ScrollRewardsTransparentWindow/closeButton";
        game.engine.stage.FindActive(kClose)) {
        game.Tap(kClose);
        game.Run(1s);
    }
    if (feature.lesson != TutorialType::None) EXPECT_TRUE(Services().tutorial.IsTutorialCompleted(feature.lesson));
    EXPECT_TRUE(Services().input.GetInputState());
    EXPECT_LE(player.taps, 9);
    EXPECT_FALSE(game.engine.stage.FindActive("IdleIncomeMoreRewardsWindow/buyButton"));
    if (feature.endScreen) EXPECT_TRUE(game.engine.stage.FindActive(feature.endScreen)) << game.Tree();
    if (feature.bonusCurrency != CurrenciesType::None) EXPECT_GT(amountOf(feature.bonusCurrency), before);
    game.SavePicture(Format("build/Pictures/lesson-{0}/end.png", feature.name));
}

// The game is closed before the player answers the announcement. Later, the connection is lost on the way to the
// feature.
TEST_P(FeatureLessons, ContinueAfterAnInterruption) {
    const FeatureLesson& feature = GetParam();
    MemoryFiles files = PlayerBefore(feature.level, feature.levelsWon);
    const auto isGuided = [] { return Services().tutorial.IsTutorialActive(); };
    {
        GameHost game{{.files = files}};
        OpenFeature(game);
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    // other pop-ups may come first
    for (int look = 0; look < 200 && !game.Shows<TrophyRoadPremiumRewardWindow>(); ++look) {
        PressAway(game);
        game.Run(100ms);
    }
    game.Run(2s);
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    game.RunUntil(isGuided, 5s);
    game.SetFault("loss:+ConnectionLost*1");
    game.RunUntil([&] { return !isGuided(); }, 5s);
    ObedientPlayer player(game);
    for (int look = 0; look < 80 && !(player.taps > 0 && !isGuided()); ++look) player.Look();
    game.Run(3s);
    if (feature.lesson != TutorialType::None) EXPECT_TRUE(Services().tutorial.IsTutorialCompleted(feature.lesson));
    if (feature.endScreen) EXPECT_TRUE(game.engine.stage.FindActive(feature.endScreen)) << game.Tree();
}

TEST(FeatureLesson, DoesNotReturnAfterThePlayerDeclines) {
    MemoryFiles files = FeatureLessons::PlayerBefore(3, 0);
    {
        GameHost game{{.files = files}};
        FeatureLessons::OpenFeature(game);
        game.Tap("TrophyRoadPremiumRewardWindow/confirmButton");
        game.Run(1s);
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    game.Run(20s);
    EXPECT_FALSE(game.Shows<TrophyRoadPremiumRewardWindow>());
    EXPECT_FALSE(Services().tutorial.IsTutorialActive());
}

// The first idle income also contains experience, so it can complete a level of the trophy road.
TEST(FeatureLesson, EndsWhenItsRewardReachesANewTrophyRoadLevel) {
    GameHost game{{.files = FeatureLessons::PlayerBefore(3, 0)}};
    game.Run(2s);
    const PlayerModel& player = game.backend.Player();
    Grant(game, {PlayerExperienceReward(player.Config().trophyRoadLevels[5].experience - 1 -
                                        player.TrophyRoad().currentPlayerExperience)});
    FeatureLessons::OpenFeature(game);
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    ObedientPlayer obedient(game);
    for (int look = 0; look < 60 && !game.engine.stage.FindActive("TrophyRoadLevelUpPopup"); ++look) {
        obedient.Look();
        game.Run(1s);
    }
    game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
    game.Tap("TrophyRoadWindow/closeButton");
    game.Run(3s);
    EXPECT_FALSE(Services().tutorial.IsTutorialActive()) << "an active lesson would block all others";
    EXPECT_TRUE(Services().tutorial.IsTutorialCompleted(TutorialType::FeatureUnlockTutorial_IdleIncome));
}

// The gift may contain a new module. Its window comes before the other rewards, and the lesson must not block it.
TEST(FeatureLesson, EndsWithTheGiftOfTheIdleIncome) {
    GameHost game{{.files = FeatureLessons::PlayerBefore(3, 0)}};
    FeatureLessons::OpenFeature(game);
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    ObedientPlayer player(game);
    const auto hasGift = [] { return Services().backend.Player().IdleIncome().freeIdleIncomeCount > 0; };
    for (int look = 0; look < 60 && !hasGift(); ++look) player.Look();
    ASSERT_TRUE(hasGift()) << player.LastStep();
    game.Run(100ms);
    EXPECT_FALSE(Services().tutorial.IsTutorialActive());
    EXPECT_TRUE(Services().input.GetInputState());
}

TEST(FeatureLesson, OffersTheCheapestBlueprintAndAcceptsARefusal) {
    GameHost game{{.files = FeatureLessons::PlayerBefore(19, 0)}};
    game.Run(2s);
    Grant(game, {BlueprintReward("skeleton_tank_epic", 3), BlueprintReward("head_moss", 1)});
    FeatureLessons::OpenFeature(game);
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    ObedientPlayer player(game);
    const auto isAsked = [&] { return game.engine.stage.FindActive("ConfirmConversionPopup") != nullptr; };
    for (int look = 0; look < 60 && !isAsked(); ++look) player.Look();
    game.Run(1s);
    const PlayerModel& model = game.backend.Player();
    EXPECT_EQ(game.Text("ConfirmConversionPopup/rewards/reward/amount"),
              std::to_string(model.Config().processingPlant[Rarity::Uncommon].scrapDustPerBlueprint));
    game.Tap("ConfirmConversionPopup/closeButton");
    game.Run(2s);
    EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::ScrapDust), 0);
    EXPECT_TRUE(Services().tutorial.IsTutorialCompleted(TutorialType::FeatureUnlockTutorial_ProcessingPlant));
    game.Tap("ProcessingPlantWindow/closeButton");
}

// On the day between two seasons, the announcement has only one button, which does not count as an answer. The next
// season shows no welcome pop-up before this lesson.
TEST(FeatureLesson, WaitsForTheNextSeason) {
    const UtcTime closed = NextRound("season_of_rust", UtcTime(std::chrono::sys_days(2026y / 1 / 5))).startsAt - 12h;
    MemoryFiles files = FeatureLessons::PlayerBefore(9, 0);
    {
        GameHost game{{.files = files, .date = closed}};
        FeatureLessons::OpenFeature(game);
        ASSERT_FALSE(game.engine.stage.FindActive("TrophyRoadPremiumRewardWindow/toFeatureButton"));
        game.Tap("TrophyRoadPremiumRewardWindow/confirmButton");
        game.Run(1s);
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = closed + 24h}};
    // other pop-ups may come first
    for (int look = 0; look < 300 && !game.Shows<TrophyRoadPremiumRewardWindow>(); ++look) {
        EXPECT_FALSE(game.engine.stage.FindActive("WelcomePopup"));
        PressAway(game);
        game.Run(100ms);
    }
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    ObedientPlayer player(game);
    for (int look = 0; look < 80 && !game.engine.stage.FindActive("SeasonPassWindow"); ++look) player.Look();
    game.Run(3s);
    EXPECT_TRUE(game.backend.Player().LiveOpsProgress().seasonPassFeatureUnlockRewardGranted);
}

TEST(FeatureLesson, LeadsToTheNextSeasonWhenTheCurrentOneEnds) {
    const UtcTime end = NextRound("season_of_rust", UtcTime(std::chrono::sys_days(2026y / 1 / 5))).endsAt;
    MemoryFiles files = FeatureLessons::PlayerBefore(9, 0);
    {
        GameHost game{{.files = files, .date = end - 1min}};
        FeatureLessons::OpenFeature(game);
        game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
        game.Run(2min);
        EXPECT_TRUE(ObedientPlayer(game).GoHome()) << game.Tree();
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = end + 36h}};
    game.Run(5s);
    EXPECT_FALSE(game.backend.Player().LiveOpsProgress().seasonPassFeatureUnlockRewardGranted);
    ObedientPlayer player(game);
    for (int look = 0; look < 80 && !game.engine.stage.FindActive("SeasonPassWindow"); ++look) player.Look();
    game.Run(3s);
    EXPECT_TRUE(game.backend.Player().LiveOpsProgress().seasonPassFeatureUnlockRewardGranted);
}

TEST(FeatureLesson, IsPostponedWhenItsWindowCannotBeLoaded) {
    MemoryFiles files = FeatureLessons::PlayerBefore(3, 0);
    {
        GameHost game{{.files = files}};
        FeatureLessons::OpenFeature(game);
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    CapturedLog log;
    game.engine.catalogue.SimulateFault("TrophyRoadPremiumRewardWindow", {.fails = true});
    EnterWorkshop(game);
    game.Run(10s);
    EXPECT_GT(log.Count(LogLevel::Error), 0);
    EXPECT_LE(log.Count(LogLevel::Error), 5) << "the window is loaded again and again";
    game.Tap("WorkshopHUD/settingsButton");
}

TEST(FeatureLesson, StartsIfTheGameEndedDirectlyAfterTheClaim) {
    MemoryFiles files = FeatureLessons::PlayerBefore(5, 0);
    {
        GameHost game{{.files = files}};
        FeatureLessons::ClaimFeature(game);
        game.Run(100ms);
        files = FilesOfKilled(game);
    }
    GameHost game{{.files = files}};
    game.RunUntil([&] { return game.Shows<TrophyRoadPremiumRewardWindow>(); }, 20s);
}

// The player's file is written after the device's preferences. The game ends between the two.
TEST(FeatureLesson, WaitsForTheNextClaimIfTheClaimWasNotSaved) {
    MemoryFiles files = FeatureLessons::PlayerBefore(3, 0);
    {
        GameHost game{{.files = files}};
        FeatureLessons::ClaimFeature(game);
        files.Write("preferences.json", FilesOfKilled(game).Read("preferences.json").value());
    }
    GameHost game{{.files = files}};
    EnterWorkshop(game);
    game.Run(3s);
    EXPECT_FALSE(game.Shows<TrophyRoadPremiumRewardWindow>()) << "the jar is still locked";
    FeatureLessons::OpenFeature(game);
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    game.RunUntil([] { return Services().tutorial.IsTutorialActive(); }, 5s);
}

// The game ends after the player has pressed the feature's card, but before the feature opens. In the next game,
// another pop-up comes first.
TEST(FeatureLesson, ContinuesAfterTheGameEndedAtTheFeaturesCard) {
    MemoryFiles files = FeatureLessons::PlayerBefore(5, 0);
    const auto follow = [](GameHost& game) {
        ObedientPlayer player(game);
        for (int look = 0; look < 80 && !game.Shows<TowerMenuWindow>(); ++look) player.Look();
        EXPECT_TRUE(game.Shows<TowerMenuWindow>()) << game.Tree();
    };
    {
        GameHost game{{.files = files}};
        FeatureLessons::OpenFeature(game);
        game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
        const Subscription opens = Services().ui.onWindowOpen.Listen([&](UIId) { files = FilesOf(game); });
        follow(game);
    }
    GameHost game{{.files = files}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 20s);
    ShowErrorPopup();
    game.Run(3s);
    game.Tap("ErrorPopUp/closeButton");
    follow(game);
}

// The connection is lost directly after the tap on the card, or when the feature is open but has not given its reward
// yet.
TEST(FeatureLesson, GivesItsRewardAfterAConnectionLossAtTheFeaturesCard) {
    for (const auto& [level, window] :
         {std::pair(5, "TowerMenuWindow"), std::pair(9, "SeasonPassWindow"), std::pair(11, "TournamentHUD")}) {
        const MemoryFiles files = FeatureLessons::PlayerBefore(level, 0);
        for (const Duration later : {Duration(), Duration(700ms)}) {
            SCOPED_TRACE(Format("{0}, {1} s after the tap", window, ToSeconds(later)));
            GameHost game{{.files = files}};
            FeatureLessons::OpenFeature(game);
            const auto vuvo = [] { return Services().currencies.GetAmount(CurrenciesType::Vuvo); };
            const int reward = game.backend.Player().Config().globalOptions->featureUnlockTutorialReward->amount;
            const int before = vuvo();
            game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
            ObedientPlayer player(game);
            while (!game.engine.stage.FindActive("GameHubEntryCardItem")) player.Look();
            game.Tap("GameHubEntryCardItem");
            game.Run(later);
            game.SetFault("loss:NoInternetConnection*1");
            game.Run(1s);
            for (int look = 0; look < 100 && vuvo() == before; ++look) {
                if (!Services().tutorial.IsTutorialActive()) (void)PressAway(game); // other pop-ups come first
                player.Look();
            }
            EXPECT_EQ(vuvo(), before + reward) << game.Tree();
            EXPECT_TRUE(game.engine.stage.FindActive(window)) << game.Tree();
            bool isGuidedAgain = false;
            const Subscription led = Services().tutorial.onTutorialStarted.Listen([&](auto) { isGuidedAgain = true; });
            EXPECT_TRUE(player.GoHome()) << game.Tree();
            EXPECT_FALSE(isGuidedAgain) << "the player already knows the way to the feature";
        }
    }
}

// The player reaches the next feature before the lesson of the last one. In addition, the question about notifications
// is due.
TEST(FeatureLesson, GuidesToSeveralFeaturesInTurn) {
    MemoryFiles files = FeatureLessons::PlayerBefore(5, 0);
    {
        GameHost game{{.files = files}};
        FeatureLessons::OpenFeature(game);
        SetFeatureUnlockProgress(3, {.isPending = true, .session = EpochTime(1)});
        game.device->preferences.Delete("Notifications.PermissionAsked");
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    ObedientPlayer player(game);
    for (int look = 0; look < 200 && !game.Shows<TowerMenuWindow>(); ++look) {
        const int before = player.taps;
        player.Look();
        if (player.taps > before || Services().tutorial.IsTutorialActive()) continue;
        for (const char* way : {"TrophyRoadPremiumRewardWindow/toFeatureButton", "IdleIncomeWindow/closeButton"})
            if (const Node* const button = game.engine.stage.FindActive(way)) game.Tap(*button);
    }
    EXPECT_TRUE(Services().tutorial.IsTutorialCompleted(TutorialType::FeatureUnlockTutorial_IdleIncome));
    EXPECT_TRUE(game.Shows<TowerMenuWindow>()) << game.Tree();
}

TEST(FeatureLesson, EndsWhenTheFeatureCannotOpen) {
    GameHost game{{.files = FeatureLessons::PlayerBefore(11, 0)}};
    FeatureLessons::OpenFeature(game);
    game.engine.catalogue.SimulateFault("TournamentHUD", {.fails = true});
    const CapturedLog log;
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    ObedientPlayer player(game);
    for (int look = 0; look < 20; ++look) player.Look();
    EXPECT_FALSE(Services().tutorial.IsTutorialActive());
    game.Tap("HubWindow/closeButton");
    EnterWorkshop(game);
    EXPECT_FALSE(Services().tutorial.IsTutorialActive());
}

using enum TutorialType;
INSTANTIATE_TEST_SUITE_P(Of, FeatureLessons,
                         testing::Values(FeatureLesson{"idle", 3, FeatureUnlockTutorial_IdleIncome,
                                                       CurrenciesType::Vuvo, "IdleIncomeWindow"},
                                         FeatureLesson{"idleFaster", 3, FeatureUnlockTutorial_IdleIncome,
                                                       CurrenciesType::Vuvo, "IdleIncomeWindow", 4},
                                         FeatureLesson{"tower", 5, None, CurrenciesType::None, "TowerMenuWindow"},
                                         FeatureLesson{"season", 9, None, CurrenciesType::Vuvo, "SeasonPassWindow"},
                                         FeatureLesson{"league", 11, None, CurrenciesType::None, "TournamentHUD"},
                                         FeatureLesson{"artifacts", 15, FeatureUnlockTutorial_Artifacts,
                                                       CurrenciesType::None, "RobotWindow"},
                                         FeatureLesson{"plant", 19, FeatureUnlockTutorial_ProcessingPlant,
                                                       CurrenciesType::ScrapDust, "ProcessingPlantWindow"}));

} // namespace
} // namespace vettle

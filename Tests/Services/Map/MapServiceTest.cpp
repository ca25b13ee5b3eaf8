#include "Services/Map/MapService.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/StaticData/GameData.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/Services/TestBackend.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using enum MapSectorType;
using enum LevelDifficulty;

// Three sectors with twelve levels each. In each sector, `Normal` requires 24 stars, and there are milestones at 12, 24
// and 36 stars.
struct MapServiceTest : testing::Test {
    MapServiceTest() {
        AddGameData(catalogue, ReadGameData());
        resources.Register<MapResourceProvider>();
        const Running loading(resources.LoadAllAsync(assetLoader));
        for (int i = 0; i < 5; ++i) loop.Frame(Seconds(0.1));
        map.Retain(resources);
        player.Map().currentMapSectorType = Junkyard;
    }

    // Like a battle: the player model has the stars before the map service is told.
    void Win(int level, int stars, LevelDifficulty difficulty = Easy) {
        const MapSectorType sector = map.GetCurrentMapType();
        const int before = map.GetMapLevelProgress(sector, difficulty, level);
        player.Map().CompleteLevel(sector, level, difficulty, stars);
        map.ApplySagaLevelCompletion({.sectorType = sector,
                                      .levelIndex = level,
                                      .difficulty = difficulty,
                                      .progress = stars,
                                      .isVictory = true,
                                      .previousProgress = before,
                                      .progressDelta = std::max(0, stars - before),
                                      .totalProgress = map.GetCurrentMapTotalProgress(difficulty)});
    }
    void WinUpTo(int level, int stars) {
        for (int i = 1; i <= level; ++i) Win(i, stars);
    }
    bool IsDue(MapAnimation animation, std::optional<int> place = {}) { return map.animations.Find(animation, place); }

    Loop loop;
    Catalogue catalogue;
    AssetLoaderService assetLoader{catalogue};
    AssetResourceContainer resources;
    TestBackend backend;
    PlayerModel& player = backend.StartSession();
    MapService map{backend, assetLoader};
};

TEST_F(MapServiceTest, UnlocksLevelsOneAfterAnother) {
    EXPECT_EQ(map.GetCurrentMaxUnlockedLevel(), 0);
    EXPECT_TRUE(map.IsPreviousEpisodeCompleted(Junkyard));
    const int last = map.GetSectorStaticInfo(Junkyard)->maxLevels;
    WinUpTo(last - 1, 2);
    EXPECT_EQ(map.GetCurrentMaxUnlockedLevel(), last - 1);
    EXPECT_FALSE(map.IsPreviousEpisodeCompleted(GarageSales));
    EXPECT_EQ(map.GetNewUnlockedSector(), None);
    Win(last, 1);
    EXPECT_TRUE(map.IsPreviousEpisodeCompleted(GarageSales));
    EXPECT_EQ(map.GetNewUnlockedSector(), GarageSales);
    EXPECT_TRUE(IsDue(MapAnimation::LocationUnlock));
    EXPECT_FALSE(IsDue(MapAnimation::LevelUnlock));

    // Only once: the sector is already open when the level is completed at another difficulty.
    map.ResetNewUnlockedSector();
    Win(last, 1, Normal);
    EXPECT_EQ(map.GetNewUnlockedSector(), None);
    EXPECT_FALSE(IsDue(MapAnimation::LocationUnlock));
}

TEST_F(MapServiceTest, ADefeatUnlocksNothing) {
    map.ApplySagaLevelCompletion({.sectorType = Junkyard, .levelIndex = 12});
    EXPECT_EQ(map.GetNewUnlockedSector(), None);
    EXPECT_FALSE(IsDue(MapAnimation::LocationUnlock));
}

TEST_F(MapServiceTest, UnlocksAndAnnouncesADifficultyWithEnoughStars) {
    WinUpTo(7, 3); // 21 stars
    EXPECT_FALSE(map.IsDifficultyUnlocked(Normal));
    Win(8, 3);
    EXPECT_TRUE(map.IsDifficultyUnlocked(Normal));
    EXPECT_EQ(map.GetNewUnlockedDifficulty(), Normal);
    EXPECT_TRUE(IsDue(MapAnimation::DifficultyUnlock));

    map.ResetNewUnlockedDifficulty();
    Win(9, 3);
    EXPECT_EQ(map.GetNewUnlockedDifficulty(), Easy);

    std::vector<LevelDifficulty> chosen;
    map.onDifficultyChanged.Add([&](LevelDifficulty difficulty) { chosen.push_back(difficulty); });
    int dropped = 0; // counts how often waiting animations were dropped
    map.animations.controller.onCleared.Add([&] { ++dropped; });
    map.SetMapDifficulty(Junkyard, Normal);
    map.SetMapDifficulty(Junkyard, Normal);
    EXPECT_THAT(chosen, testing::ElementsAre(Normal));
    EXPECT_EQ(dropped, 1);
    EXPECT_EQ(map.GetCurrentMaxUnlockedLevel(), 0);
    map.SetMapDifficulty(Junkyard, Hard);
    EXPECT_EQ(map.GetCurrentMaxUnlockedLevel(), -1);
}

TEST_F(MapServiceTest, KeepsADifficultyUnlockedAfterAVictoryThere) {
    WinUpTo(7, 3); // 21 stars: fewer than the map requires now
    Win(1, 1, Normal);
    EXPECT_TRUE(map.IsDifficultyUnlocked(Normal));
}

TEST_F(MapServiceTest, PaysEachReachedMilestoneOnce) {
    const auto vuvo = [this] { return player.Currencies().GetAmount(CurrenciesType::Vuvo); };
    WinUpTo(3, 3);
    EXPECT_EQ(vuvo(), 0);
    Win(4, 2); // 11 stars
    Win(4, 3); // 12 stars
    EXPECT_EQ(vuvo(), 15);
    EXPECT_TRUE(IsDue(MapAnimation::MilestoneReward, 12));
    EXPECT_FALSE(IsDue(MapAnimation::LevelCompleted)); // the level was completed before
    EXPECT_EQ(map.animations.Find(MapAnimation::ProgressBar)->stars, 1);
    Win(4, 3);
    EXPECT_EQ(vuvo(), 15);
    EXPECT_FALSE(IsDue(MapAnimation::NewStars));
}

// Screens must not promise these rewards again.
TEST_F(MapServiceTest, ShowsFirstCompletionRewardsOnlyBeforeTheFirstVictory) {
    LevelReward first, usual;
    first.type = CurrenciesType::Vuvo;
    first.amount = 5;
    first.firstCompletionReward = true;
    usual.type = CurrenciesType::Vettle;
    usual.amount = 100;
    const auto promised = [&](int level) {
        const List<Poly<PlayerReward>> rewards = map.CalculatePveLevelRewards({first, usual}, level);
        return rewards.Size() == 1 ? rewards[0].As<CurrencyReward>()->type : CurrenciesType::None;
    };
    WinUpTo(8, 3);
    EXPECT_EQ(promised(8), CurrenciesType::Vettle);
    EXPECT_EQ(promised(9), CurrenciesType::Vuvo);
    map.SetMapDifficulty(Junkyard, Normal);
    EXPECT_EQ(promised(8), CurrenciesType::Vuvo);
}

TEST_F(MapServiceTest, CompletesALevelWithoutABattle) {
    const Task<PveLevelCompletionResult> completing = map.CompletePveLevel(Junkyard, 1, 3);
    for (int i = 0; i < 5; ++i) loop.Frame(Seconds(0.1));
    ASSERT_TRUE(completing.IsDone());
    EXPECT_EQ(completing.Result().progressDelta, 3);
    EXPECT_TRUE(IsDue(MapAnimation::NewStars, 1));
    EXPECT_GT(player.Currencies().GetAmount(CurrenciesType::Vettle), 0);
    EXPECT_EQ(map.GetCurrentMapLevelProgress(Easy, 1), 3);
}

TEST_F(MapServiceTest, LoadsALevelAtTheDifficultyOfItsSector) {
    const auto load = [this] {
        const auto loading = map.levels.GetLevelContainerAsync(3);
        for (int i = 0; i < 5; ++i) loop.Frame(Seconds(0.1));
        return loading.Result();
    };
    WinUpTo(12, 3);
    const auto easy = load();
    map.SetMapDifficulty(Junkyard, Normal);
    const auto normal = load();
    ASSERT_TRUE(easy && normal);
    EXPECT_LT(easy->power, normal->power);
    EXPECT_LT(easy->waves[0].entities[0].level, normal->waves[0].entities[0].level);
    player.Map().currentMapSectorType = Dungeon0;
    EXPECT_FALSE(load());
}

TEST(LevelRewards, TheFirstVictoryPaysOnlyItsSpecialRewards) {
    const auto reward = [](CurrenciesType type, int amount, bool isFirst) {
        LevelReward made;
        made.type = type;
        made.amount = amount;
        made.firstCompletionReward = isFirst;
        return made;
    };
    const List<LevelReward> both{reward(CurrenciesType::Vettle, 100, false), reward(CurrenciesType::Vuvo, 5, true)};
    const List<LevelReward> usual{reward(CurrenciesType::Vettle, 100, false)};
    EXPECT_EQ(CalculateRewards(both, true), (LevelPayment{{CurrenciesType::Vuvo, 5}}));
    EXPECT_EQ(CalculateRewards(both, false), (LevelPayment{{CurrenciesType::Vettle, 100}}));
    EXPECT_EQ(CalculateRewards(usual, true), (LevelPayment{{CurrenciesType::Vettle, 100}}));
}

struct AnimationRecorder : Service {
    Task<> PlayAsync(char name, CancelToken token) {
        played += name;
        co_await Delay(Seconds(1)).With(token);
        played += '.';
    }
    std::string played;
};

struct MapAnimationsTest : testing::Test {
    void AddAll(Node& view) {
        for (const auto& [animation, name] :
             {std::pair{MapAnimation::LocationUnlock, 'L'}, std::pair{MapAnimation::LevelCompleted, 'c'},
              std::pair{MapAnimation::MilestoneReward, 'm'}, std::pair{MapAnimation::NewStars, 's'}})
            controller.Add(animation, view,
                           [this, name = name](CancelToken token) { return recorder.PlayAsync(name, token); });
    }
    const std::string& PlayFor(double seconds) {
        for (int i = 0; i < seconds * 10; ++i) engine.Frame(Seconds(0.1));
        return recorder.played;
    }

    Engine engine;
    Node& view = Build<Node>(engine.stage.Root(), "view");
    AnimationRecorder recorder;
    AnimationsController controller;
};

TEST_F(MapAnimationsTest, PlayInGroups) {
    AddAll(view);
    controller.ExecuteAnimations();
    EXPECT_EQ(PlayFor(0.5), "cs");
    EXPECT_EQ(PlayFor(1), "cs..m");
    EXPECT_EQ(PlayFor(3), "cs..m.L.");
    controller.ExecuteAnimations();
    EXPECT_EQ(PlayFor(3), "cs..m.L.");
}

TEST_F(MapAnimationsTest, StopWhenClearedAndSkipDestroyedViews) {
    AddAll(view);
    controller.ExecuteAnimations();
    PlayFor(0.5);
    controller.Clear();
    EXPECT_EQ(PlayFor(3), "cs");

    AddAll(view);
    view.Destroy();
    controller.ExecuteAnimations();
    EXPECT_EQ(PlayFor(3), "cs");
}

} // namespace
} // namespace vettle

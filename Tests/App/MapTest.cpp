#include "App/GameHost.h"
#include "Features/Battle/BattleResultWindow.h"
#include "Features/Map/DifficultySelection.h"
#include "Features/Map/GlobalMap.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Map/MapEpisode.h"
#include "Features/Map/MapTemplates.h"
#include "Features/Map/SagaLevelInfoPopup.h"
#include "Features/Start/ModalMessageView.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Map/MapService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "Tests/Services/UnreadableTexts.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/HeldCurrencies.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using enum MapSectorType;
using enum LevelDifficulty;

// Saves pictures of the map in build/Pictures.
struct MapTest : testing::Test {
    MapTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>() && Services().curtain.ActiveSources().empty(); }, 20s);
    }
    template <class Action> void Do(const Action& action) {
        (void)Services().backend.ExecuteAction(Poly<PlayerActionRoot>(action));
    }
    void Complete(MapSectorType sector, int level, int stars, LevelDifficulty difficulty = Easy) {
        Do(CompletePveLevelAction(sector, level, difficulty, stars, Empty));
    }
    void WinFourLevels() { // with all stars, which pays the first reward of the sector
        for (int level = 1; level <= 4; ++level) Complete(Junkyard, level, 3);
        Services().map.SetCurrentMapType(Junkyard);
        Services().map.ApplySagaLevelCompletion({.sectorType = Junkyard,
                                                 .levelIndex = 4,
                                                 .progress = 3,
                                                 .isVictory = true,
                                                 .progressDelta = 3,
                                                 .totalProgress = 12});
    }
    void Open(MapSectorType sector) {
        Services().narrative.narrativesCompletionOverride = true; // skips the dialogues
        Services().map.SetCurrentMapType(sector);
        Services().states.Enter<LoadLevelState>(SceneName::Map);
        game.Run(50ms);
        game.RunUntil([this] { return game.Shows<MainMapHUD>() && Services().curtain.group.alpha <= 0; }, 20s);
    }
    void SavePicture(const std::string& name) {
        game.SavePicture("build/Pictures/map-" + name + ".png");
        EXPECT_THAT(UnreadableTexts(game.engine.stage), testing::IsEmpty()) << name;
    }

    float Brightness() { // the average of all pixels, from 0 to 255
        const Picture picture = game.engine.TakePicture();
        std::int64_t sum = 0;
        for (int y = 0; y < picture.Height(); ++y)
            for (int x = 0; x < picture.Width(); ++x)
                for (const int shift : {0, 8, 16}) sum += picture.At(x, y) >> shift & 0xff;
        return static_cast<float>(sum) / static_cast<float>(3 * picture.Height() * picture.Width());
    }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(MapTest, EverySectorIsDarkerAtHigherDifficulty) {
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown}) {
        const std::string name(ToName(sector));
        for (int level = 1; level <= 8; ++level) Complete(sector, level, 3);
        for (int level = 1; level <= 3; ++level) Complete(sector, level, 2, Normal);
        Open(sector);
        SavePicture(name);
        const float day = Brightness();
        Services().map.SetMapDifficulty(sector, Normal);
        game.Run(500ms);
        SavePicture(name + "-night");
        EXPECT_LT(Brightness(), 0.9f * day) << name;
        EXPECT_EQ(game.engine.stage.Root().FindAllBelow<PVELevelPoint>().size(), LevelsOf(sector));
    }
}

TEST_F(MapTest, StarsHaveTheFrameOfTheirDifficulty) {
    Complete(Junkyard, 1, 3);
    Open(Junkyard);
    const Image& frame = *game.Get("starsCounter/difficultyFrame").Find<Image>();
    EXPECT_GT(frame.Size().x * frame.group.alpha, game.Get("starsCounter/star").Size().x);
    const std::string easy = frame.sprite;
    Services().map.SetMapDifficulty(Junkyard, Normal);
    EXPECT_NE(frame.sprite.Get(), easy);
}

TEST_F(MapTest, LevelPopupShowsStarsAndRequirements) {
    Complete(Junkyard, 1, 2);
    Open(Junkyard);
    game.Tap("levelPoints/0");
    game.RunUntil([this] { return game.Shows<SagaLevelInfoPopup>(); }, 5s);
    game.Run(1s);
    SavePicture("level");
    game.Get("SagaLevelInfoPopup/activeStars/1");
    EXPECT_ANY_THROW(game.Get("SagaLevelInfoPopup/activeStars/2"));
    game.Get("SagaLevelInfoPopup/starsRule");
    game.Tap("SagaLevelInfoPopup/closeButton");
    game.Run(1s);
    Complete(Junkyard, 1, 3);
    game.Tap("levelPoints/0");
    game.Run(2s);
    EXPECT_ANY_THROW(game.Get("SagaLevelInfoPopup/starsRule")) << "the player keeps all stars";
    game.Tap("SagaLevelInfoPopup/closeButton");
    game.Run(1s);
    game.Tap("levelPoints/6");
    game.Run(2s);
    SavePicture("level-locked");
    game.Tap("SagaLevelInfoPopup/toCurrentLevelButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("SagaLevelInfoPopup/levelNameText"), "Level 2");
    game.Tap("SagaLevelInfoPopup/closeButton");
    game.Run(1s);

    Services().map.SetMapDifficulty(Junkyard, Hard); // as if the player had unlocked it before it required more stars
    game.Tap("levelPoints/0");
    game.Run(2s);
    SavePicture("level-nowhere");
    EXPECT_ANY_THROW(game.Get("SagaLevelInfoPopup/toCurrentLevelButton"))
        << "the player can't play any level of this difficulty";
}

TEST_F(MapTest, LevelPopupShowsEachEnemyOfTheFirstWave) {
    Complete(Junkyard, 1, 3);
    Open(Junkyard);
    const auto countShown = [this](int level) {
        game.Tap(Format("levelPoints/{0}", level - 1));
        game.Run(1500ms);
        int shown = 0;
        for (const RobotFigure* figure : game.Get("SagaLevelInfoPopup/enemies").FindAllBelow<RobotFigure>())
            shown += figure->IsActive();
        game.Tap("SagaLevelInfoPopup/closeButton");
        game.Run(1s);
        return shown;
    };
    std::set<int> counts;
    for (int level = 1; level < LevelsOf(Junkyard); ++level) { // the last level shows its boss
        const auto data =
            Services().assetLoader.LoadNow<LevelStaticData>(Format("LevelStaticData/Junkyard_{0}", level));
        const int count = data->easyLevelData.waves[0].entities.Size();
        if (counts.insert(count).second) EXPECT_EQ(countShown(level), count) << "level " << level;
    }
    EXPECT_THAT(counts, testing::ElementsAre(1, 2, 3));
    Services().map.SetMapDifficulty(Junkyard, Normal);
    EXPECT_EQ(countShown(10), 2) << "a leader follows three smaller enemies";
}

// The map shows the changes one after the other.
TEST_F(MapTest, MapShowsChangesAfterAVictory) {
    WinFourLevels();
    Open(Junkyard);
    for (int picture = 0; picture < 12; ++picture) {
        SavePicture("victory-" + std::to_string(10 + picture));
        game.Run(400ms);
    }
    game.Run(5s);
    SavePicture("victory-end");
    EXPECT_FALSE(Services().map.animations.Find(MapAnimation::LevelUnlock));
}

TEST_F(MapTest, TapDuringARewardHidesTheOldBalance) {
    WinFourLevels();
    Open(Junkyard);
    const Node& balance = *game.Get("MainMapHUD").FindNode("currencyComponent");
    game.RunUntil([&] { return balance.IsActive() && balance.group.alpha == 1; }, 10s);
    game.Tap("levelPoints/0");
    game.Run(1s);
    EXPECT_EQ(balance.group.alpha, 0);
}

TEST_F(MapTest, GlobalMapShowsAllSectors) {
    for (int level = 1; level <= LevelsOf(Junkyard); ++level) Complete(Junkyard, level, 2);
    Open(None);
    SavePicture("land");
    game.Drag("touches", {-1500, 0});
    game.Run(2s);
    SavePicture("land-2");
    game.Drag("touches", {-1500, 0});
    game.Drag("touches", {-1500, 0});
    game.Run(2s);
    SavePicture("land-3");
    // scrolling stops at the last sector, where all of them can be reached
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown}) {
        const GlobalMapSectorGroup* const group = game.Find<GlobalMapSectors>()->TryGetActiveGroup(sector);
        EXPECT_TRUE(group && game.IsInReach(*group->FindEntry(sector))) << ToName(sector);
    }
}

TEST_F(MapTest, WorldStandsStillOnAWideScreen) {
    Open(None);
    game.engine.screen.Resize({2400, 1080});
    game.Run(100ms);
    for (const float way : {300.0f, -300.0f}) {
        game.Drag("touches", {way, 0});
        EXPECT_NEAR(game.Find<GlobalMapSectors>()->Position().x, 0, 0.01f);
    }
}

TEST_F(MapTest, SectorOpensFromTheGlobalMapAndCloses) {
    Open(None);
    game.Tap("GarageSales"); // a locked sector
    game.Run(2s);
    EXPECT_TRUE(game.Shows<GlobalMap>());
    game.Tap("Junkyard");
    game.RunUntil([this] { return game.Shows<MapEpisode>() && Services().curtain.group.alpha <= 0; }, 5s);
    EXPECT_EQ(Services().map.GetCurrentMapType(), Junkyard);
    EXPECT_EQ(game.Text("MainMapHUD/titleText"), "Junkyard");
    game.Tap("globalMapButton");
    game.RunUntil([this] { return game.Shows<GlobalMap>() && Services().curtain.group.alpha <= 0; }, 5s);
    EXPECT_FALSE(game.Shows<MapEpisode>());
    game.Tap("backToLocalMapButton");
    game.RunUntil([this] { return game.Shows<MapEpisode>(); }, 5s);
    EXPECT_FALSE(game.Shows<GlobalMap>());
}

// The sector before this one has received new levels since then.
TEST_F(MapTest, StartedSectorStaysUnlocked) {
    Complete(GarageSales, 1, 3);
    Open(None);
    game.Tap("GarageSales");
    game.RunUntil([this] { return game.Shows<MapEpisode>(); }, 5s);
    EXPECT_EQ(Services().map.GetCurrentMapType(), GarageSales);
}

TEST_F(MapTest, SectorStaysWhenTheGlobalMapFailsToLoad) {
    Open(Junkyard);
    game.engine.catalogue.SimulateFault("GlobalMap", {.fails = true});
    game.Tap("globalMapButton");
    game.Run(1s);
    game.Tap("ModalMessageView/button");
    game.RunUntil([] { return Services().curtain.group.alpha <= 0; }, 5s);
    EXPECT_TRUE(game.Shows<MapEpisode>());
    EXPECT_EQ(game.Text("MainMapHUD/titleText"), "Junkyard");
    game.engine.catalogue.SimulateFault("GlobalMap", {});
    game.Tap("globalMapButton");
    game.RunUntil([this] { return game.Shows<GlobalMap>(); }, 5s);
}

TEST_F(MapTest, TappedLevelIsPlayed) {
    for (int level = 1; level <= 4; ++level) Complete(Junkyard, level, 3);
    Open(Junkyard);
    EXPECT_EQ(game.Text("starsCounter/progress"), "12");
    for (const char* mark : {"3/completedObject", "4/unlockObject", "5/lockObject"})
        EXPECT_TRUE(Stage::Current().FindActive(std::string("levelPoints/") + mark)) << mark;
    std::vector<bool> reached;
    for (const auto* milestone : game.Find<MainMapHUD>()->FindAllBelow<LevelProgressMilestoneElement>())
        reached.push_back(milestone->FindNode("completedIcon")->IsActive());
    EXPECT_EQ(reached, (std::vector{true, false, false}));

    Services().map.SetLevelMode(LevelModes::Tower); // as after a visit to the tower
    game.Tap("levelPoints/2");
    game.Tap("SagaLevelInfoPopup/challengeButton");
    game.RunUntil([] { return Services().ui.IsOpenedWindow(UIId::SagaSelectionRobotWindow); }, 20s);
    EXPECT_EQ(Services().map.GetCurrentLevelIndex(), 3);
}

TEST_F(MapTest, EachMilestoneRewardHasABalance) {
    Open(Junkyard);
    const auto& bar = *game.Get("MainMapHUD").FindNode("currencyComponent")->Find<UICurrencyComponent>();
    for (const LevelDifficultyProgressData& sector : Services().map.GetMapInfo().difficultyData)
        for (const LevelProgressRewards& track : sector.progressRewards)
            for (const MilestoneReward& milestone : track.milestoneRewards)
                EXPECT_TRUE(bar.GetImage(milestone.rewards[0].type))
                    << ToName(sector.mapType) << ", " << milestone.milestone << " stars";
}

TEST_F(MapTest, PaidMilestoneLeavesNoUnseenButton) {
    WinFourLevels();
    Open(Junkyard);
    const Node& balance = *game.Get("MainMapHUD").FindNode("currencyComponent");
    game.RunUntil([&] { return balance.IsActive() && balance.group.alpha == 1; }, 10s);
    const Node& plus = game.Get("MainMapHUD/progressBar/currencyComponent/buyButton");
    game.Tap(plus);
    game.Run(1s);
    EXPECT_FALSE(Services().ui.IsTopWindow(UIId::MainMapHUD)) << "the player sees this button";
    game.engine.input.PressKey(Key::Back);
    game.Run(15s);
    ASSERT_EQ(balance.group.alpha, 0);
    game.Tap(plus);
    game.Run(1s);
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::MainMapHUD));
}

TEST_F(MapTest, BalanceForAMilestoneLeavesTheRewardsOfTheFightToTheWorkshop) {
    WinFourLevels();
    const HeldCurrencies ofTheFight({CurrencyReward(CurrenciesType::Vuvo, 7)});
    Open(Junkyard);
    const Node& balance = *game.Get("MainMapHUD").FindNode("currencyComponent");
    game.RunUntil([&] { return balance.IsActive() && balance.group.alpha == 1; }, 10s);
    EXPECT_FALSE(FindBar(CurrenciesType::Vuvo));
    EXPECT_EQ(game.Text("progressBar/currencyComponent/valueText"),
              std::to_string(Services().currencies.GetAmount(CurrenciesType::Vuvo) - 15)); // 15 for 12 stars
}

// The usual way of a player: level, robots, fight, result, and back to the map.
TEST_F(MapTest, VictoryUnlocksTheNextLevel) {
    std::shared_ptr<Battle> battle;
    const Subscription begun = Services().events.On<EventType::OnInitializeHUD>().Listen(
        [&](const EventType::OnInitializeHUD& event) { battle = event.battle; });
    Open(Junkyard);
    game.Tap("levelPoints/0");
    game.Tap("SagaLevelInfoPopup/challengeButton");
    game.RunUntil([&] { return battle != nullptr; }, 20s);
    game.Tap("SagaSelectionRobotWindow/confirmSelectionButton");
    for (int turn = 0; turn < 60 && !game.Shows<BattleResultWindow>(); ++turn) {
        game.Run(2s);
        if (!battle->currentRobot || battle->currentRobot->team != Team::Player) continue;
        for (const auto& skill : battle->currentRobot->container->GetSkills())
            if (!skill->IsCooldown() && skill->Config().skillType == SkillType::Attack) {
                battle->SelectAbility(skill);
                break;
            }
        if (!battle->enemy->units.empty()) battle->ClickUnit(battle->enemy->units.front());
    }
    battle.reset();
    game.Run(5s);
    game.Tap("BattleResultWindow/continueButton");
    game.Run(2s);
    game.Tap("goClaimButton"); // the player has reached level 2
    game.RunUntil([this] { return game.Shows<TrophyRoadWindow>() && Services().curtain.group.alpha <= 0; }, 20s);
    game.Tap("TrophyRoadWindow/closeButton");
    game.Run(1s);
    Open(Junkyard);
    EXPECT_EQ(Services().map.GetCurrentMaxUnlockedLevel(), 1);
    game.Run(5s);
    game.Tap("levelPoints/1");
    game.RunUntil([this] { return game.Shows<SagaLevelInfoPopup>(); }, 5s);
}

TEST_F(MapTest, LoadingErrorOfTheGlobalMapKeepsTheTitle) {
    Open(Junkyard);
    const std::string title = game.Text("MainMapHUD/titleText");
    game.engine.catalogue.SimulateFault("GlobalMap", {.fails = true});
    game.Tap("globalMapButton");
    game.Tap("ModalMessageView/button"); // the message about the failed download
    game.Run(2s);
    EXPECT_TRUE(Services().curtain.IsHidden());
    EXPECT_EQ(game.Text("MainMapHUD/titleText"), title);
    game.engine.catalogue.SimulateFault("GlobalMap", {});
    game.Tap("globalMapButton");
    game.RunUntil([this] { return game.Shows<GlobalMap>(); }, 5s);
}

TEST_F(MapTest, LastLevelUnlocksTheNextSector) {
    const int last = LevelsOf(Junkyard);
    for (int level = 1; level <= last; ++level) Complete(Junkyard, level, 2);
    Services().map.SetCurrentMapType(Junkyard);
    Services().map.ApplySagaLevelCompletion({.sectorType = Junkyard,
                                             .levelIndex = last,
                                             .progress = 2,
                                             .isVictory = true,
                                             .progressDelta = 2,
                                             .totalProgress = last * 2});
    Open(Junkyard);
    game.Run(6s);
    SavePicture("opened");
    Open(Junkyard); // the player comes back later
    EXPECT_EQ(game.Get("locationUnlockedIndicator/indicator/lockOpen").group.alpha, 1);
    game.Tap("globalMapButton");
    game.RunUntil([this] { return game.Shows<GlobalMap>() && Services().curtain.group.alpha <= 0; }, 5s);
    for (int picture = 0; picture < 6; ++picture) {
        SavePicture("opened-land-" + std::to_string(picture));
        game.Run(250ms);
    }
    EXPECT_EQ(Services().map.GetNewUnlockedSector(), None); // the new sector has been shown
}

TEST_F(MapTest, NewDifficultyIsAnnounced) {
    for (int level = 1; level <= 7; ++level) Complete(Junkyard, level, 3);
    Services().map.SetCurrentMapType(Junkyard);
    for (int level = 8; level <= 12 && !Services().map.IsDifficultyUnlocked(Normal); ++level) {
        Complete(Junkyard, level, 3);
        Services().map.ApplySagaLevelCompletion({.sectorType = Junkyard,
                                                 .levelIndex = level,
                                                 .progress = 3,
                                                 .isVictory = true,
                                                 .progressDelta = 3,
                                                 .totalProgress = level * 3});
    }
    Open(Junkyard);
    game.RunUntil(
        [this] { return game.engine.stage.FindActive("difficultySelector/unlockContainer/unlockName") != nullptr; },
        15s);
    game.Run(2s);
    SavePicture("difficulty-opens");
    EXPECT_EQ(game.Text("unlockContainer/unlockName"), "New difficulty: Normal");

    for (int level = 9; level <= LevelsOf(Junkyard); ++level) Complete(Junkyard, level, 1);
    Open(GarageSales); // where it is still locked
    const auto isLocked = [this] {
        game.Tap("difficultySelector/selector");
        game.Run(4s);
        return game.engine.stage.FindActive("difficultyOptions/1/blocker") != nullptr;
    };
    EXPECT_TRUE(isLocked());

    Open(Junkyard);
    game.Tap("difficultySelector/selector");
    game.Tap("globalMapButton"); // while the lock opens
    game.Tap("GarageSales");
    game.RunUntil([this] { return game.Shows<MapEpisode>(); }, 5s);
    EXPECT_TRUE(isLocked());
}

TEST_F(MapTest, LockedDifficultyExplainsHowToUnlockIt) {
    for (int level = 1; level <= 8; ++level) Complete(Junkyard, level, 3);
    Do(UpdateCurrencyAction(CurrenciesType::Battergy, 0, true, 0));
    Open(Junkyard);
    game.Tap("difficultySelector/selector");
    game.Run(300ms);
    game.Tap("difficultyOptions/2/button"); // a locked difficulty
    game.Run(500ms);
    SavePicture("difficulties");
    EXPECT_EQ(game.Text("lockedDifficultyHint/messageText"), "Opens with 30 stars on Normal");
    EXPECT_EQ(Services().map.GetCurrentMapDifficulty(), Easy);
    game.engine.input.PressKey(Key::Back);
    game.Run(500ms);
    EXPECT_EQ(game.engine.stage.FindActive("difficultyOptions/1/button"), nullptr);
    EXPECT_TRUE(game.Shows<MapEpisode>()) << "the back key must close only the list";
    game.Tap("difficultySelector/selector");
    game.Run(300ms);
    game.Get("difficultySelector/unusedDifficultyIndicator");
    game.Tap("difficultyOptions/1/button");
    game.Run(3s);
    EXPECT_ANY_THROW(game.Get("difficultySelector/unusedDifficultyIndicator"))
        << "the player has tried the new difficulty";
    SavePicture("difficulties-chosen");
    EXPECT_EQ(Services().map.GetCurrentMapDifficulty(), Normal);
    game.Tap("difficultySelector/selector");
    game.Tap("globalMapButton");
    game.Tap("backToLocalMapButton");
    game.RunUntil([this] { return game.Shows<MapEpisode>() && Services().curtain.group.alpha <= 0; }, 5s);
    EXPECT_EQ(game.engine.stage.FindActive("difficultyOptions/1/button"), nullptr) << "the list would cover levels";

    game.Tap("levelPoints/0"); // the player has no energy for it
    game.Run(1s);
    SavePicture("level-too-poor");
    game.Tap("SagaLevelInfoPopup/challengeButton");
    game.Run(2s);
    SavePicture("level-asks-for-energy");
    EXPECT_TRUE(game.Shows<MapEpisode>()) << "the player can't pay for the fight";
    EXPECT_FALSE(game.Shows<SagaLevelInfoPopup>());
}

TEST_F(MapTest, OpenDifficultiesStandStillUnderTheFinger) {
    Open(Junkyard);
    game.Tap("difficultySelector/selector");
    const auto& selector = *game.Get("difficultySelector/selector").Find<Button>();
    game.engine.input.Press(game.MiddleOf(selector));
    game.Run(100ms);
    EXPECT_EQ(selector.FindSunkNode(), &selector) << "the list would sink, too";
    game.engine.input.Release(game.MiddleOf(selector));
}

TEST_F(MapTest, TapOnADifficultyDoesNotOpenALevelBehindIt) {
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown})
        for (int level = 1; level <= 12; ++level) Complete(sector, level, 3);
    int behind = 0;
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown}) {
        Open(sector);
        for (const PVELevelPoint* level : game.engine.stage.Root().FindAllBelow<PVELevelPoint>()) {
            const Vector2 place = game.MiddleOf(*level);
            game.Tap("difficultySelector/selector");
            const std::vector<Node*> hits = game.engine.events.RayCast(place);
            if (!hits.empty() && hits.front()->FindAbove<DifficultyOptionView>()) {
                ++behind;
                game.TapAt(place);
                game.Run(100ms);
                EXPECT_FALSE(game.Shows<SagaLevelInfoPopup>()) << ToName(sector) << " " << level->LevelIndex();
            }
            if (game.engine.stage.FindActive("difficultiesContainer")) game.Tap("difficultySelector/selector");
        }
    }
    EXPECT_GT(behind, 0);
}

TEST_F(MapTest, FitsOtherScreensAndLanguages) {
    Complete(Junkyard, 1, 2);
    game.backend.SetCurrentLanguage(LanguageId("de"));
    game.Run(1s);
    for (const Vector2 size : {Vector2{2600, 1080}, {1440, 1080}}) {
        game.engine.screen.Resize(size);
        const std::string width = std::to_string(static_cast<int>(size.x));
        Open(Junkyard);
        SavePicture("wide-" + width);
        game.Tap("levelPoints/1");
        game.Run(2s);
        SavePicture("wide-level-" + width);
        game.Tap("SagaLevelInfoPopup/closeButton");
        game.Run(1s);
        Open(None);
        SavePicture("wide-land-" + width);
    }
}

// The map has more groups of sectors than may stay in memory, and each loads slowly. In the end, all visible groups
// must be loaded.
TEST_F(MapTest, WideGlobalMapStaysWithinItsMemoryLimit) {
    Catalogue& catalogue = game.engine.catalogue;
    std::string triggers;
    int count = 0;
    for (const MapSectorsGroupType type : ValuesOf<MapSectorsGroupType>()) {
        if (type == MapSectorsGroupType::None) continue;
        const std::string key = GetGlobalMapSectorsGroupKey(type);
        if (!catalogue.Has(key, typeid(Node))) AddTemplate<GlobalMapSectorGroup>(catalogue, key);
        catalogue.SimulateFault(key, {.delay = 700ms});
        triggers += Format(R"(, "triggers/{0}": {"at": [{1}, 0], "groupType": "{2}"})", count, count * 800, type);
        ++count;
    }
    game.engine.stage.layouts.Set(
        "GlobalMapSectors",
        R"({"": {"anchor": "center", "size": [0, 0]}, "triggers": {"length": 9, "arrange": "free", "size": [0, 0]})" +
            triggers + "}");
    game.engine.stage.layouts.Set("MapSectorGroupLoadTrigger", R"({"": {"anchor": "center", "size": [800, 1080]}})");
    Open(None);
    const auto& sectors = *game.Find<GlobalMapSectors>();
    const int limit = Services().map.GetGlobalMapSettings().maxSectorsInMemory;
    std::mt19937 random{7};
    int maxCount = 0;
    for (int i = 0; i < 60; ++i) {
        game.Drag("touches", {static_cast<float>(random() % 1800) - 900, 0});
        for (int frame = 0; frame < static_cast<int>(random() % 40); ++frame) {
            game.Run(16ms);
            maxCount = std::max(maxCount, sectors.GetGroupsInMemory());
            ASSERT_LE(sectors.GetGroupsInMemory(), limit);
        }
    }
    game.Run(5s);
    EXPECT_EQ(maxCount, limit);
    const float half = game.engine.screen.CanvasSize().x / 2;
    for (const auto* trigger : sectors.FindAllBelow<MapSectorGroupLoadTrigger>()) {
        const float x = trigger->Position().x;
        if (std::abs(x) > half) continue;
        EXPECT_TRUE(std::ranges::any_of(sectors.GetActiveGroups(), [&](const auto* group) {
            return std::abs(group->Position().x - x) < 1;
        })) << x;
    }
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 20s);
    game.Run(2s);
    for (const std::string& key : catalogue.LoadedKeys()) EXPECT_FALSE(key.starts_with("GlobalMapSectorGroup")) << key;
}

// Random taps, scrolls, difficulties, screen sizes and failed downloads.
TEST_F(MapTest, SurvivesRandomInput) {
    CapturedLog log;
    for (int level = 1; level <= LevelsOf(Junkyard); ++level) Complete(Junkyard, level, 3);
    Open(Junkyard);
    Engine& engine = game.engine;
    std::mt19937 random{11};
    const auto any = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    for (int step = 0; step < 300 && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        const MapSectorType sector = std::array{Junkyard, GarageSales, Downtown}[static_cast<std::size_t>(any(3))];
        switch (any(14)) {
        case 0: engine.screen.Resize({800.0f + static_cast<float>(any(1800)), 600}); break;
        case 1: Services().map.SetMapDifficulty(sector, static_cast<LevelDifficulty>(any(3))); break;
        case 2:
            engine.catalogue.SimulateFault(GetLocalMapKey(sector), {.delay = any(900) * 1ms, .fails = any(3) == 0});
            break;
        case 3: engine.input.PressKey(Key::Back); break;
        case 4: Services().events.Raise(EventType::OnMainMapUpdateType{}); break;
        case 5: Services().events.Raise(EventType::OnBackToLocalMap{}); break;
        case 6:
            if (game.Shows<GlobalMap>() && engine.events.enabled)
                engine.input.Press({static_cast<float>(any(800)), 300});
            break;
        default:
            game.TapAt(
                {static_cast<float>(any(static_cast<int>(engine.screen.Pixels().x))), static_cast<float>(any(600))});
        }
        game.Run((1 + any(500)) * 1ms);
        if (!Services().ui.IsOpenedWindow(UIId::MainMapHUD) && Services().curtain.ActiveSources().empty())
            Services().states.Enter<LoadLevelState>(SceneName::Map);
        ExpectNoExceptions(log);
    }
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown})
        engine.catalogue.SimulateFault(GetLocalMapKey(sector), {});
    for (int press = 0; press < 20; ++press) {
        if (game.Shows<ModalMessageView>()) game.Tap("ModalMessageView/button"); // the message about a failed download
        Services().popups.TerminateAll();
        game.Run(1s);
    }
    EXPECT_TRUE(Services().curtain.ActiveSources().empty());
    EXPECT_TRUE(engine.events.enabled);
    EXPECT_TRUE(game.Shows<MapEpisode>() || game.Shows<GlobalMap>() || !game.Shows<MainMapHUD>());
}

// A designer can add a sector with data and a layout, without code.
TEST_F(MapTest, FourthSectorNeedsOnlyData) {
    MapStaticData map = Services().map.GetMapStaticData();
    map.sectors.Add({Junkyard1, LocalizationKey("common_sector_name_junkyard"), 2});
    map.groups.Add({{Junkyard1}, MapSectorsGroupType::JunkyardMain, {}, {}, {}});
    game.engine.stage.layouts.Set("MapEpisode/Junkyard1",
                                  R"({"levelPoints": {"length": 2}, "roads": {"length": 1},
                                           "levelPoints/0": {"at": [-200, 0]}, "levelPoints/1": {"at": [200, 0]}})");
    Catalogue catalogue;
    AddMapTemplates(catalogue, map);
    EXPECT_TRUE(catalogue.Has(GetLocalMapKey(Junkyard1), typeid(Node)));
    EXPECT_TRUE(catalogue.Has(GetGlobalMapSectorsGroupKey(MapSectorsGroupType::JunkyardMain), typeid(Node)));
    auto& episode = Instantiate(catalogue.LoadNow<MapEpisode>(GetLocalMapKey(Junkyard1)), game.engine.stage.Root());
    episode.Construct({});
    EXPECT_EQ(episode.FindAllBelow<PVELevelPoint>().size(), 2);
}

} // namespace
} // namespace vettle

#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;
using Phase = MainTutorialPhase;
using testing::ElementsAre;

namespace {

TEST(TutorialData, CompletesPhasesInOrder) {
    TestPlayer player;
    const TutorialData& tutorial = player.Tutorial();
    const auto complete = [&](const char* id) {
        EXPECT_EQ(player.Do(AddCompletedTutorialAction(id)), ActionResult::Success);
    };
    complete("Tutorial_Phase_2");
    EXPECT_EQ(tutorial.mainTutorialPhase, Phase::None);
    EXPECT_FALSE(tutorial.IsBattlePhaseCompleted());
    for (const char* id : {"Tutorial_Phase_1", "shop", "Tutorial_Phase_2", "Tutorial_Phase_1", "shop"}) complete(id);
    EXPECT_EQ(tutorial.mainTutorialPhase, Phase::Tutorial_Phase_2);
    EXPECT_EQ(tutorial.ids, List<Text>{"shop"});
    EXPECT_TRUE(tutorial.IsTutorialCompleted("Tutorial_Phase_1"));
    EXPECT_FALSE(tutorial.IsTutorialCompleted("Tutorial_Phase_3"));
    EXPECT_FALSE(tutorial.IsTutorialCompleted("None"));
    EXPECT_FALSE(tutorial.IsLastPhaseCompleted());
}

// The third phase starts with a robot that has legs. The player also owns a head.
struct TutorialStep : testing::Test {
    static void AddTables(SharedGameConfig& config) {
        AddModules(config, {{"bot", ModuleType::Skeleton},
                            {"old_bot", ModuleType::Skeleton},
                            {"head", ModuleType::Head},
                            {"legs", ModuleType::Legs}});
        TutorialStepRewardConfig step;
        step.phase = Phase::Tutorial_Phase_3;
        step.currencies = {InitialCurrency{Vettle, 70}, InitialCurrency{Didivar, 3}};
        for (const char* id : {"bot", "head", "legs"})
            step.modules.Add(TutorialStepModule{ConfigRef<ModuleSharedData>(id), 2});
        step.robotSkeleton = ConfigRef<ModuleSharedData>("bot");
        step.robotModules = {ConfigRef<ModuleSharedData>("legs")};
        step.gachaDropNumber = 4;
        step.completedPveLevels = 1;
        config.tutorialStepRewards.Add(std::move(step));
    }

    TestPlayer player{AddTables};
    TutorialStep() { player.Tutorial().mainTutorialPhase = Phase::Tutorial_Phase_2; }

    ActionOutcome Sync(const char* newRobotId) {
        return SyncTutorialStepStateAction(Phase::Tutorial_Phase_3, newRobotId, "Rusty").Execute(player, true);
    }
    List<Text> Squad() { return player.Squads().squads[0]->robots; }
};

TEST_F(TutorialStep, BeginsOnlyAfterThePreviousPhase) {
    for (const MainTutorialPhase phase : {Phase::Tutorial_Phase_2, Phase::Tutorial_Phase_4})
        EXPECT_EQ(player.Do(SyncTutorialStepStateAction(phase, "a", "Rusty")),
                  ActionResult::TutorialStepRewardUnavailable);
    player.Tutorial().mainTutorialPhase = Phase::Tutorial_Phase_3;
    EXPECT_EQ(player.Do(SyncTutorialStepStateAction(Phase::Tutorial_Phase_3, "a", "Rusty")),
              ActionResult::TutorialStepRewardUnavailable);
}

TEST_F(TutorialStep, GivesAllPlayersTheSameState) {
    const RewardSource before;
    for (const auto type : {Vuvo, Vettle, XP}) player.Currencies().AddCurrency(type, 50, player, before);
    for (const char* id : {"old_bot", "head"}) player.Inventory().AddModule(player, id, 5, before);
    player.Inventory().FindModule("head")->rank = 2;
    player.Inventory().blueprints = {BlueprintSaveData{"head", 3}};
    player.Robots().AddRobot("old", "Old", player.Config().modulesConfig["old_bot"]);
    for (const int level : {1, 2}) player.Map().CompleteLevel(MapSectorType::Junkyard, level, LevelDifficulty::Easy, 3);

    ASSERT_EQ(Sync("new"), ActionResult::Success);
    const auto state = [&] { return player.Bytes(Purpose::Persisted); };
    const std::string first = state();
    player.messages.clear();
    ASSERT_EQ(Sync("another"), ActionResult::Success); // the second call changes nothing
    EXPECT_TRUE(state() == first);
    EXPECT_THAT(player.messages, ElementsAre("PlayerExperienceUpdatedMessage"));

    std::vector<int> amounts;
    for (const auto type : {Vuvo, Vettle, Didivar, XP}) amounts.push_back(player.Currencies().GetAmount(type));
    EXPECT_THAT(amounts, ElementsAre(0, 70, 3, 50));
    EXPECT_FALSE(player.Inventory().FindModule("old_bot"));
    EXPECT_EQ(player.Inventory().FindModule("head")->level, 2);
    EXPECT_EQ(player.Inventory().FindModule("head")->rank, 0);
    EXPECT_TRUE(player.Inventory().blueprints.IsEmpty());
    EXPECT_EQ(player.GachaChests().gachaChestNumberOfDrops, 4);
    EXPECT_EQ(player.Map().GetSectorProgress(MapSectorType::Junkyard)->levelCompletionData.Size(), 1);
    ASSERT_EQ(player.Robots().robots.Size(), 1);
    EXPECT_EQ(player.Robots().robots[0]->legsModuleId, "legs");
    EXPECT_EQ(Squad(), (List<Text>{"new", "", ""}));
}

TEST_F(TutorialStep, NeedsAnIdForANewRobot) {
    EXPECT_EQ(Sync(""), ActionResult::RobotDoesntExist);
    EXPECT_EQ(Squad(), (List<Text>{"", "", ""}));
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 70); // everything else is replaced in any case
}

} // namespace
} // namespace vettle

#include "SharedCode/League/DefenceSquad.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

namespace {

TEST(DefenceSquad, DescribesTheRobotsForAttackers) {
    using enum PlayerGetFullSquadDataResult;
    TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{"bot", ModuleType::Skeleton}, {"head", ModuleType::Head}, {"legs", ModuleType::Legs}});
    });
    const auto result = [&](List<Text> squad) {
        player.TournamentState()->defenceSquad->robots = std::move(squad);
        return GetTournamentDefenceFullSquadData(player, false).result;
    };
    EXPECT_EQ(GetTournamentDefenceFullSquadData(player, false).result, InvalidSquad);
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, TournamentDivisionClientState());
    Own(player, {"bot", "head"});
    player.Inventory().FindModule("head")->level = 3;
    RobotSaveData& robot = *player.Robots().AddRobot("a", "Rusty", player.Config().modulesConfig["bot"]);
    robot.headModuleId = "head";
    robot.legsModuleId = "legs"; // the player does not own it

    EXPECT_EQ(result({Text(), Text(), Text()}), InvalidSquad);
    EXPECT_EQ(result({"a", "", Text()}), InvalidRobotInSquad);
    EXPECT_EQ(GetDefenceSquadRobots(player), List<Text>{"a"}) << "a cleared position is no second defender";
    EXPECT_EQ(result({"a", Text(), Text()}), Success);

    const DefenceSquadSnapshot named = GetTournamentDefenceFullSquadData(player, false);
    const PlayerFullSquadRobotData& defender = *named.squad->robots[0];
    EXPECT_EQ(defender.name, "Rusty");
    ASSERT_EQ(defender.modules.Size(), 1);
    EXPECT_EQ(*defender.modules[0], (PlayerFullSquadModuleData{"head", 3, 0}));
    EXPECT_TRUE(GetTournamentDefenceFullSquadData(player, true).squad->robots[0]->name.IsNull());
}

TEST(DefenceSquad, WearsTheArtifactsOfThePlayer) {
    TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{"bot", ModuleType::Skeleton}});
        AddArtifacts(config);
    });
    const SharedGameConfig& config = player.Config();
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, TournamentDivisionClientState());
    player.TournamentState()->defenceSquad->robots = {"a"};
    Own(player, {"bot"});
    ArtifactItem chip = MakeArtifact(config, "chip", "guard", Rarity::Legendary);
    chip.element = ElementType::Water;
    chip.level = 3;
    chip.secondaryCharacteristicsList = {
        ArtifactSecondaryCharacteristic{config.artifactCharacteristicsConfig.Find("dodge"), 1}};
    player.Robots().AddRobot("a", "Rusty", config.modulesConfig["bot"])->SetEquippedArtifact(chip.SlotType(), chip);

    const DefenceSquadSnapshot squad = GetTournamentDefenceFullSquadData(player, false);
    ASSERT_EQ(squad.result, PlayerGetFullSquadDataResult::Success);
    List<Owned<ArtifactItem>> met; // by attackers
    squad.squad->robots[0]->AddArtifactItemsTo(met, config);
    ASSERT_EQ(met.Size(), 1);
    EXPECT_EQ(*met[0], chip);
}

TEST(DefenceSquad, UsesTheFirstModuleOfABotAsItsSkeleton) {
    BotRobotConfig bot;
    bot.name = "Bolt";
    bot.modules = {PlayerFullSquadModuleData{"frame", 1, 0}, PlayerFullSquadModuleData{"head", 2, 1}};
    const BotSquadConfig squad{"bots", 50, {bot}};
    const PlayerFullSquadRobotData robot = *CreateFullSquadData(squad, false).robots[0];
    EXPECT_EQ(robot.name, "Bolt");
    EXPECT_EQ(*robot.skeletonModule, (PlayerFullSquadModuleData{"frame", 1, 0}));
    ASSERT_EQ(robot.modules.Size(), 1);
    EXPECT_EQ(*robot.modules[0], (PlayerFullSquadModuleData{"head", 2, 1}));
    EXPECT_TRUE(CreateFullSquadData(squad, true).robots[0]->name.IsNull());
}

} // namespace
} // namespace vettle

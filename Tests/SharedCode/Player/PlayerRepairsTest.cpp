#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

void AddTables(SharedGameConfig& config) {
    AddModules(config, {{"bot", ModuleType::Skeleton},
                        {"old_bot", ModuleType::Skeleton},
                        {"head", ModuleType::Head},
                        {"legs", ModuleType::Legs}});
    AddArtifacts(config);
    config.globalOptions->initialCurrencies = {InitialCurrency{Vettle, 500}};
    config.globalOptions->tournamentPlayerHistoryLifetime = ModelDuration(24h);
}

Owned<RobotSaveData>& AddRobot(PlayerModel& player, const char* id, const char* skeleton) {
    return player.Robots().AddRobot(id, "Rusty", player.Config().modulesConfig[skeleton]);
}

std::vector<std::string> Ids(const List<Text>& ids) {
    std::vector<std::string> all;
    for (const Text& id : ids) all.push_back(id.IsNull() ? "null" : id.String());
    return all;
}

TEST(PlayerRepairs, RepairRobotsAndSquads) {
    TestPlayer player(AddTables);
    player.Tutorial().mainTutorialPhase = MainTutorialPhase::Tutorial_Phase_1;
    AddRobot(player, "a", "bot");
    AddRobot(player, "a", "old_bot");
    const ArtifactItem chip = MakeArtifact(player.Config());
    AddRobot(player, "b", "bot")->SetEquippedArtifact(ArtifactSlotType::Chip, chip);
    AddRobot(player, "c", "old_bot");
    SquadSaveData squad;
    squad.robots = {"a", "gone", "a"};
    player.Squads().squads.Add(squad);
    squad.robots = {"b", "gone", Text()};
    player.Squads().squads.Add(squad);

    player.Reload();
    EXPECT_EQ(player.Robots().robots.Size(), 2); // the second "a" is removed, then the second "bot"
    EXPECT_TRUE(player.Robots().TryGetRobot("c"));
    EXPECT_EQ(player.Artifacts().CountOf(chip), 1) << "what it wore stays the player's";
    EXPECT_THAT(Ids(player.Squads().squads[0]->robots), ElementsAre("a", "", ""));
    // Only the first squad is repaired.
    EXPECT_THAT(Ids(player.Squads().squads[1]->robots), ElementsAre("b", "gone", "null"));
    EXPECT_THAT(player.log, Contains("[PROBLEMATIC PLAYER] PlayerId=1, PlayerName=Rusty, Issues: "
                                     "Duplicate robot IDs: a | Duplicate robots in squad: a"));

    player.log.clear();
    player.Reload();
    EXPECT_THAT(player.log, testing::IsEmpty());
}

TEST(PlayerRepairs, RepairTheInventory) {
    TestPlayer player(AddTables);
    player.Inventory().AddModule(player, "head", 4, EmptyRewardSource);
    player.Inventory().modules[0]->rank = 7;
    player.Inventory().blueprints = {BlueprintSaveData{"legs", 2}, BlueprintSaveData{"left_the_game", 1}};
    for (const auto type : {Vuvo, Adaptatron, XP}) player.Currencies().AddCurrency(type, 1, player, EmptyRewardSource);

    player.Reload();
    EXPECT_EQ(player.Inventory().FindModule("head")->rank, 2);
    EXPECT_EQ(player.Inventory().FindModule("legs")->level, 0);
    EXPECT_EQ(player.Inventory().modules.Size(), 2);
    EXPECT_EQ(player.Inventory().blueprints.Size(), 2);
    EXPECT_EQ(player.Currencies().currencies.Size(), 1);
}

TEST(PlayerRepairs, RemoveOldDivisions) {
    TestPlayer player(AddTables);
    TournamentDivisionClientState league;
    for (const auto ago : {48h, 24h, 1h}) {
        TournamentPlayerDivisionHistoryEntry entry;
        entry.divisionEndTime = player.Now() - ModelDuration(ago);
        league.historicalDivisions.Add(entry);
    }
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    player.Reload();
    EXPECT_EQ(player.TournamentState()->historicalDivisions.Size(), 2);
}

TEST(PlayerMigrations, LoadEveryOlderVersion) {
    for (int version = 4; version <= 8; ++version) {
        SCOPED_TRACE(version);
        TestPlayer player(AddTables);
        RobotSaveData& robot = *AddRobot(player, "a", "bot");
        if (version == 4) {
            robot.skeletonSharedData = player.Config().modulesConfig.Find("bot");
            robot.modules = {"head", "legs"};
            robot.skeletonModuleId = {};
        }
        player.Currencies().AddCurrency(Vuvo, 3, player, EmptyRewardSource);
        player.Tutorial().ids = {"Tutorial_Phase_1", "shop", "Tutorial_Phase_7"};
        player.battleData->random = nullptr;

        player.Reload(version);
        ASSERT_EQ(player.Robots().robots.Size(), 1);
        EXPECT_EQ(player.Robots().robots[0]->skeletonModuleId, "bot");
        if (version == 4) EXPECT_EQ(player.Robots().robots[0]->legsModuleId, "legs");
        EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 3);
        EXPECT_EQ(player.Currencies().GetAmount(Vettle), version == 4 ? 500 : 0);
        if (version == 8) continue;
        EXPECT_EQ(player.Tutorial().mainTutorialPhase, MainTutorialPhase::Tutorial_Phase_7);
        EXPECT_THAT(Ids(player.Tutorial().ids), ElementsAre("shop"));
    }
}

TEST(PlayerMigrations, ResetPlayersInTheTutorial) {
    TestPlayer player(AddTables);
    player.Tutorial().ids = {"Tutorial_Phase_6"};
    AddRobot(player, "a", "bot");
    player.riskyCurrencyAccrualStats->GetOrCreateEntry(RiskyCurrencyTransactionGroup::Cheat, Vuvo);
    player.riskyCurrencyAccrualStats->revision = 3;
    player.Reload(4);
    EXPECT_TRUE(player.Robots().robots.IsEmpty());
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 500); // granted once, although an earlier step grants them too
    EXPECT_TRUE(player.riskyCurrencyAccrualStats->entries.IsEmpty());
    EXPECT_EQ(player.riskyCurrencyAccrualStats->revision, 3);
}

TEST(PlayerMigrations, RefuseUnknownModules) {
    TestPlayer player(AddTables);
    AddRobot(player, "a", "bot")->modules = {"left_the_game"};
    try {
        player.Reload(4);
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(),
                     "Failed to migrate RobotSaveData, Module left_the_game was not found in shared config");
    }
}

} // namespace
} // namespace vettle

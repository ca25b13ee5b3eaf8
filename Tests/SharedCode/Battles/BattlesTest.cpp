#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Power/RobotPowerData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/Towers/TowerMessages.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {

static BattleModeConfig ModeWithSkips(LevelModes mode) {
    BattleModeConfig config;
    config.configId = mode;
    config.isSkipEnabled = true;
    return config;
}

static MetaResourcePrice Battergy(int amount) {
    MetaResourcePrice price;
    price.resource = CurrencyMetaResource(CurrenciesType::Battergy);
    price.amount = amount;
    return price;
}

static List<Poly<PlayerReward>> Vettle(int amount) { return {CurrencyReward(CurrenciesType::Vettle, amount)}; }

// The player has enough Battergy for three battles.
struct BattlePlayer : TestPlayer {
    BattlePlayer()
        : TestPlayer([](SharedGameConfig& config) {
              config.globalOptions->sagaChallengePrice = Battergy(2);
              config.globalOptions->skipBattleSmoothing = 1;
              config.globalOptions->skipBattlePlayerPowerFactor = 2;
              for (const LevelModes mode : {LevelModes::PVE, LevelModes::Tower})
                  config.battleModesConfig.Add(ModeWithSkips(mode));
              for (int id = 1; id <= 3; ++id) {
                  GeneralTowerRoomConfig room;
                  room.roomId = {id};
                  room.victoryRewards = Vettle(10 * id);
                  room.defeatRewards = Vettle(id);
                  config.generalTowerRooms.Add(room);
              }
              TowerConfig tower;
              tower.towerId = "General";
              tower.completedRoomsToEnableSkip = 1;
              tower.challengePrice = Battergy(1);
              config.towerConfig.Add(tower);
          }) {
        Currencies().AddCurrency(CurrenciesType::Battergy, 6, *this, {.source = "test"});
    }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
};

static const List<ModuleTemplateId> kRobots{"scrapjaw"};
static CampaignLevelTerms Junkyard(int level) {
    return {.sectorType = MapSectorType::Junkyard,
            .levelIndex = level,
            .difficulty = LevelDifficulty::Easy,
            .rewardsOneStar = Vettle(1),
            .rewardsTwoStars = Vettle(2),
            .rewardsThreeStars = Vettle(3),
            .rewardsDefeat = Vettle(100)};
}

TEST(CampaignBattle, PaysAtTheStartAndGrantsOnceAtTheEnd) {
    BattlePlayer player;
    const auto& completed = player.Listen<SagaLevelCompletedMessage>();
    EXPECT_EQ(player.Do(FinishPveBattleAction(true, 2)), ActionResult::ActiveBattleTypesMismatch);
    ASSERT_EQ(player.Do(StartPveBattleAction(Junkyard(0), kRobots)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Battergy), 4);
    for (const auto& [isWinner, stars] : {std::pair(true, 0), std::pair(true, 4), std::pair(false, 1)})
        EXPECT_EQ(player.Do(FinishPveBattleAction(isWinner, stars)), ActionResult::InvalidProgressProvided);
    ASSERT_EQ(player.Do(FinishPveBattleAction(true, 2)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 2);
    EXPECT_EQ(player.Map().lastOpenedSector, MapSectorType::Junkyard);
    EXPECT_EQ(player.Do(FinishPveBattleAction(true, 2)), ActionResult::ActiveBattleTypesMismatch);

    for (int i = 0; i < 2; ++i) ASSERT_EQ(player.Do(StartPveBattleAction(Junkyard(0), kRobots)), ActionResult::Success);
    EXPECT_EQ(player.log, std::vector<std::string>{"Active battle SagaActiveBattle force clearing"});
    ASSERT_EQ(player.Do(FinishPveBattleAction(true, 1)), ActionResult::Success); // a worse result does not remove stars
    ASSERT_EQ(completed.size(), 2u);
    EXPECT_EQ(completed[1].previousProgress, 2);
    EXPECT_EQ(completed[1].progressDelta, 0);
}

TEST(CampaignBattle, ReportsTheStarsOfTheWholeSector) {
    BattlePlayer player;
    const auto& completed = player.Listen<SagaLevelCompletedMessage>();
    struct Case {
        int level, stars, gained, total;
    };
    for (const Case& c : {Case{0, 2, 2, 2}, Case{1, 3, 3, 5}, Case{0, 3, 1, 6}}) {
        ASSERT_EQ(player.Do(StartPveBattleAction(Junkyard(c.level), kRobots)), ActionResult::Success);
        ASSERT_EQ(player.Do(FinishPveBattleAction(true, c.stars)), ActionResult::Success);
        EXPECT_EQ(completed.back().progressDelta, c.gained);
        EXPECT_EQ(completed.back().totalProgress, c.total);
    }
}

TEST(CampaignBattle, RefusesInvalidStarts) {
    BattlePlayer player;
    EXPECT_EQ(player.Do(StartPveBattleAction(Junkyard(0), Empty)), ActionResult::InvalidRobotsProvided);
    EXPECT_EQ(player.Do(StartPveBattleAction(Junkyard(0), {"a", "b", "c", "d"})), ActionResult::InvalidRobotsProvided);
    EXPECT_EQ(player.Do(StartPveBattleAction(Junkyard(-1), kRobots)), ActionResult::StartConditionsValidationFailed);
    EXPECT_EQ(player.Do(SkipPveBattleAction(Junkyard(0), kRobots)), ActionResult::SkipConditionsValidationFailed);
    player.Currencies().AddCurrency(CurrenciesType::Battergy, -5, player, {.source = "test"});
    EXPECT_EQ(player.Do(StartPveBattleAction(Junkyard(0), kRobots)), ActionResult::StartConditionsValidationFailed);
}

TEST(CampaignBattle, IsDecidedByPowerWhenSkipped) {
    for (const int opponentPower : {0, 1'000'000}) {
        BattlePlayer player; // the squad has no power: it can only win against an opponent without power
        player.Map().CompleteLevel(MapSectorType::Junkyard, 0, LevelDifficulty::Easy, 3);
        CampaignLevelTerms level = Junkyard(0);
        level.opponentPower = opponentPower;
        const auto& completed = player.Listen<SagaLevelCompletedMessage>();
        ASSERT_EQ(player.Do(SkipPveBattleAction(level, kRobots)), ActionResult::Success);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Battergy), 4);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), completed[0].isVictory ? 3 : 100);
        if (opponentPower > 0) EXPECT_FALSE(completed[0].isVictory);
    }
}

TEST(SquadSnapshot, HasEquippedModulesOnlyWithoutDefaultOnes) {
    const TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{"bones", ModuleType::Skeleton}, {"torso", ModuleType::Torso}, {"head", ModuleType::Head}});
    });
    const auto module = [&](const ModuleTemplateId& id, bool isDefault) {
        return FullModuleData(player.Config().modulesConfig[id], 0, 0, isDefault);
    };
    const auto hasEquippedModules = [&](std::vector<FullModuleData> modules) {
        return FullRobotData(std::move(modules), Empty, *player.Config().powerConstants)
            .PowerData()
            .HasEquippedModules();
    };
    EXPECT_TRUE(hasEquippedModules({module("bones", true)}));
    EXPECT_TRUE(hasEquippedModules({module("bones", false), module("torso", false)}));
    EXPECT_FALSE(hasEquippedModules({module("bones", false), module("torso", false), module("head", true)}));
}

TEST(SquadSnapshot, ModulesOfOneElementRaiseTheWholeSquad) {
    ModuleSharedData fire;
    fire.element = ElementType::Fire;
    FullRobotData robot;
    robot.skeletonModule = FullModuleData();
    robot.skeletonModule->sharedData = &fire;
    robot.skeletonModule->characteristics = {.attack = 100, .health = 200, .initiative = 7};
    Squad squad{robot, robot};
    PowerConstants constants;
    constants.elementModulesBonus_2 = Fix64::Ratio(1, 4);
    ApplySquadBonus(squad, constants);
    for (const Owned<FullRobotData>& member : squad) {
        EXPECT_EQ(member->characteristics.attack, 125);
        EXPECT_EQ(member->characteristics.health, 250);
        EXPECT_EQ(member->characteristics.initiative, 7);
    }
}

TEST(SquadSnapshot, HasDefaultModulesWhereThePlayerOwnsNone) {
    TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{"a", ModuleType::Skeleton}, {"b", ModuleType::Skeleton}, {"torso", ModuleType::Torso}});
    });
    Own(player, {"a", "b"});
    for (const char* id : {"a", "b"})
        player.Robots().AddRobot(id, id, player.Config().modulesConfig[id])->torsoModuleId = "torso";
    const Squad squad = CreateSquad(player, {"b", "unknown"});
    ASSERT_EQ(squad.Size(), 1);
    EXPECT_EQ(squad[0]->skeletonModule->sharedData->templateId, "b");
    EXPECT_FALSE(squad[0]->skeletonModule->isDefault);
    EXPECT_TRUE(squad[0]->torsoModule->isDefault);
    EXPECT_TRUE(squad[0]->headModule.IsNull());
    EXPECT_EQ(squad[0]->PowerData().modules.size(), 2u);
}

TEST(SkipChance, DecidesTheBattleWithOneRoll) {
    BattlePlayer player;
    const Fix64 half = Fix64::Ratio(1, 2);
    EXPECT_TRUE(IsSkippedBattleWon(player, 250, 500, Fix64::FromRaw(half.raw - 1)));
    EXPECT_FALSE(IsSkippedBattleWon(player, 250, 500, half));
    EXPECT_FALSE(IsSkippedBattleWon(player, 0, 500, half));
    EXPECT_TRUE(IsSkippedBattleWon(player, 500, 0, half));
}

TEST(SkipChance, IsOneHalfForEqualPowers) {
    BattlePlayer player;
    EXPECT_EQ(SkipBattleVictoryChance(player.Config(), 500, 500), Fix64::Ratio(1, 2));
    EXPECT_GT(SkipBattleVictoryChance(player.Config(), 500, 0), Fix64::Ratio(99, 100));
    EXPECT_LT(SkipBattleVictoryChance(player.Config(), 0, 500), Fix64::Ratio(1, 100));
}

TEST(TowerBattle, PaysForADefeatButOpensNoRoom) {
    BattlePlayer player;
    const auto& completed = player.Listen<TowerRoomCompletedMessage>();
    ASSERT_EQ(player.Do(StartTowerBattleAction("General", 1, kRobots)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Battergy), 5);
    ASSERT_EQ(player.Do(FinishTowerBattleAction(false)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 1);
    EXPECT_FALSE(completed.at(0).isVictory);
    EXPECT_EQ(player.Do(StartTowerBattleAction("General", 2, kRobots)), ActionResult::StartConditionsValidationFailed);
    EXPECT_EQ(player.Do(FinishTowerBattleAction(true)), ActionResult::ActiveBattleTypesMismatch);
    player.Currencies().AddCurrency(CurrenciesType::Battergy, -5, player, {.source = "test"});
    EXPECT_EQ(player.Do(StartTowerBattleAction("General", 1, kRobots)), ActionResult::StartConditionsValidationFailed);
}

TEST(TowerBattle, OpensTheRoomsInOrder) {
    BattlePlayer player;
    const auto& completed = player.Listen<TowerRoomCompletedMessage>();
    const auto start = [&](int room) { return player.Do(StartTowerBattleAction("General", room, kRobots)); };
    EXPECT_EQ(player.Do(StartTowerBattleAction("Sunken", 1, kRobots)), ActionResult::InvalidTowerId);
    EXPECT_EQ(start(2), ActionResult::StartConditionsValidationFailed);
    EXPECT_EQ(player.Do(SkipTowerBattleAction("General", 1, kRobots)), ActionResult::SkipConditionsValidationFailed);
    ASSERT_EQ(start(1), ActionResult::Success);
    EXPECT_EQ(player.Do(FinishPveBattleAction(true, 3)), ActionResult::ActiveBattleTypesMismatch);
    ASSERT_EQ(player.Do(FinishTowerBattleAction(true)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 10);
    EXPECT_EQ(completed.at(0).roomIndex, 0);
    EXPECT_EQ(completed.at(0).consumedRewards.Size(), 1);
    EXPECT_TRUE(TowerActiveBattle::IsSkipPossible(player, "General")) << "one room is enough";

    EXPECT_EQ(start(1), ActionResult::StartConditionsValidationFailed);
    for (const int room : {2, 3}) {
        ASSERT_EQ(start(room), ActionResult::Success);
        ASSERT_EQ(player.Do(FinishTowerBattleAction(true)), ActionResult::Success);
    }
    EXPECT_EQ(start(4), ActionResult::StartConditionsValidationFailed); // there are only three rooms
}

TEST(TowerBattle, GrantsNothingForARoomThatTheTablesHaveLost) {
    BattlePlayer player;
    ASSERT_EQ(player.Do(StartTowerBattleAction("General", 1, kRobots)), ActionResult::Success);
    player.battleData->activeBattle.As<TowerActiveBattle>()->roomId = 4;
    EXPECT_EQ(player.Do(FinishTowerBattleAction(true)), ActionResult::InvalidTowerRoom);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 0);
}

} // namespace vettle

// Each test does many things once, and compares the progress of missions of all kinds.
#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Tasks/BattleReports.h"
#include "SharedCode/Tasks/TaskConfigParser.h"
#include "SharedCode/Tasks/TaskModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"
#include "Tests/Support/Writable.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct MissionEvent : LiveOpsEventModelRoot {
    void HandleTaskUpdateData(const TaskFact& fact, PlayerModel&) override {
        for (TaskModelBase& mission : missions) ApplyFact(mission, fact);
    }
    std::vector<TaskModelBase> missions;
};

struct Mission {
    const char* cell; // as designers write it
    int progress;     // expected after `play`
    int target = 1000;
};

void ExpectProgress(TestPlayer& player, const std::vector<Mission>& missions, const std::function<void()>& play) {
    MissionEvent event;
    for (const Mission& mission : missions) {
        ConfigCellLexer lexer(mission.cell);
        event.missions.emplace_back(ParseTaskConfig(ConfigCellParser(), lexer), mission.target);
    }
    player.Events().Add({1, 1}, event);
    play();
    const auto& played = player.Events().At({1, 1}).As<MissionEvent>()->missions;
    for (std::size_t i = 0; i < missions.size(); ++i)
        EXPECT_EQ(played[i].progress, missions[i].progress) << missions[i].cell;
}

void Act(PlayerModel& player, const PlayerAction& action) {
    EXPECT_EQ(action.Execute(player, true), ActionResult::Success);
}

} // namespace

// Two robots beat a boss and its helper in the campaign.
TEST(Missions, CountWhatHappensInABattle) {
    TestPlayer player;
    const std::vector<Mission> missions{
        {"ParticipateNBattles", 1},
        {"WinNBattles", 1},
        {"WinNTimesUsingXRobots: RobotsCount: Two", 1},
        {"WinNTimesWithoutLosingRobots", 1},
        {"WinNTimesWithoutUsingHealAbilities", 1},
        {"WinNTimesWithFullRobotHealth", 1},
        {"UseAttackAbilityNTimes", 1},
        {"UseAttackAbilityNTimesOnEnemyType: EnemyType: Boss", 1},
        {"UseHealAbilityNTimes", 1},
        {"KillNEnemies", 2},
        {"KillNEnemiesOfType: EnemyType: Boss", 1},
        {"KillEnemiesSimultaneouslyNTimes", 1},
        {"HealNHP", 30},
        {"HealNHPUsingModule: ModuleType: Head", 30},
        {"DealNDamage", 90},
        {"DealNDamageToEnemyType: EnemyType: Boss", 90},
        {"DealNDamageUsingModule: ModuleType: Torso", 90},
        {"DealNDamageByCrit", 40},
        {"DealNDamageByCritToEnemyType: EnemyType: Boss", 40},
        {"DealNDamageByCritUsingModule: ModuleType: Torso", 40},
        {"DealNDamageByElement: ElementType: Water", 20},
        {"DealNDamageByElementToEnemyType: ElementType: Water EnemyType: Boss", 20},
        {"DealNDamageByEffect: EffectType: Toxic", 5},
        {"DealNDamageByEffectToEnemyType: EffectType: Toxic EnemyType: Boss", 5},
    };
    ExpectProgress(player, missions, [&] {
        constexpr auto campaign = GameMode::Saga;
        constexpr auto boss = EnemyType::Boss;
        Act(player, ReportBattleStartedTaskUpdateDataAction({campaign}));
        ReportBattleAbilityUsedTaskUpdateDataAction abilities;
        abilities.battleAttackAbilityUsed = {campaign, boss};
        abilities.battleHealAbilityUsed = {campaign};
        abilities.battleEnemiesKilledSimultaneously = {campaign};
        Act(player, abilities);
        ReportBattleDamageDealtTaskUpdateDataAction damage({campaign, boss, TaskModuleType::Torso, 90});
        damage.battleDamageDealtByCrit = {campaign, boss, TaskModuleType::Torso, 40};
        damage.battleDamageDealtByElement = {campaign, boss, TasksElementType::Water, 20};
        damage.battleDamageDealtByEffects = {campaign, boss, {{TasksEffectType::Toxic, 5}}};
        Act(player, damage);
        Act(player, ReportBattleHPHealedTaskUpdateDataAction({campaign, TaskModuleType::Head, 30}));
        for (const EnemyType enemy : {boss, EnemyType::Any})
            Act(player, ReportBattleEnemyKilledTaskUpdateDataAction({campaign, enemy}));
        ReportBattleWonTaskUpdateDataAction victory({campaign, RobotsCount::Two});
        victory.battleWonWithAllRobotsFullHp = {campaign};
        victory.battleWonWithNoHealUsed = {campaign};
        victory.battleWonWithNoRobotsLost = {campaign};
        Act(player, victory);
    });
}

TEST(Missions, CountWhatThePlayerDoesInTheWorkshop) {
    TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{.id = "bones", .type = ModuleType::Skeleton},
                            {.id = "torso", .type = ModuleType::Torso, .rarity = Rarity::Legendary}});
        auto& torso = Writable(config.modulesConfig["torso"]);
        torso.chestsClassNumber = torso.chestsWeight = 1;
        const MetaResourcePrice free{CurrencyMetaResource(CurrenciesType::Free), 0};
        GachaChestsConfig& chests = *config.gachaChestsConfig;
        chests.gachaChestX2Price = free;
        chests.gachaChestX2DropCount = 2;
        chests.gachaChestTutorialRewardDropX1 = chests.gachaChestTutorialRewardDropX2 = "torso";
        ShopOfferInfo gift;
        gift.offerId = "gift";
        gift.rewards = {CurrencyReward(CurrenciesType::Vuvo, 1)};
        gift.metaResourcePrice = free;
        config.offers.Add(gift);
        ShopOfferGroupInfo shelf;
        shelf.groupId = "shelf";
        shelf.offers.Add(ConfigRef<OfferInfoBase>("gift"));
        config.offerGroups.Add(shelf);
        TrophyRoadLevelConfig level;
        level.level = 1;
        level.rewards = gift.rewards;
        config.trophyRoadLevels.Add(level);
        IdleIncomeConfig& idle = *config.idleIncomeConfig;
        idle.limitDuration = idle.vettleDropPeriod = idle.xpDropPeriod = idle.randomDropPeriod = ModelDuration(8h);
        for (const int row : {1, 2})
            config.idleIncomeLevelsConfig.Add({.level = row, .unlockCostByStars = row, .randomItemsRewards = Empty});
    });
    const std::vector<Mission> missions{
        {"UnlockNNewModules", 2},
        {"UnlockNNewModules: ModuleRarity: Legendary", 1},
        {"BuildNNewRobots", 1},
        {"EquipNModules", 1},
        {"UpgradeModuleLevelNTimes", 2},
        {"UpgradeModuleToLevelN", 3, 3}, // players see levels and ranks from 1
        {"UpgradeModuleRankNTimes", 1},
        {"UpgradeModuleToRankN", 2, 2},
        {"SpendNCurrency: CurrencyType: Vettle", 300},
        {"FabricateItemsNTimes", 2},
        {"EarnAFreeBundleInTheShopNTimes", 1},
        {"CompleteNLevels: FeatureWithLevels: TrophyRoad", 1},
        {"IdleIncomeClaimRewards", 1},
        {"IdleIncomeIncreaseLevel", 1},
    };
    ExpectProgress(player, missions, [&] {
        Own(player, {"bones", "torso"});
        Act(player, CreateRobotAction("ann", "Ann", "bones"));
        Act(player, AttachModuleAction("ann", "torso"));
        player.Currencies().SetCurrency(CurrenciesType::Vettle, 1000, player, CheatRewardSource);
        for (int i = 0; i < 2; ++i) Act(player, LevelUpModuleAction("torso")); // for 100 and 200 Vettle
        Act(player, RankUpModuleAction("torso", Empty));
        Act(player, GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2));
        player.TryActivateOfferGroups(nullptr);
        Act(player, PurchaseSoftOfferAction("shelf", "gift", CheatRewardSource));
        Act(player, ConsumeTrophyRoadItemRewardsAction(1, CheatRewardSource));
        player.IdleIncome().isUnlocked = true;
        player.Pass(8h);
        Act(player, IdleIncomeClaimRewardAction());
        player.Map().CompleteLevel(MapSectorType::Junkyard, 1, LevelDifficulty::Easy, 3);
        Act(player, IdleIncomeSetLastShownLevelAction());
    });
}

} // namespace vettle

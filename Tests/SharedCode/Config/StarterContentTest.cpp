// Tests the designers' tables in Content/Config. One wrong row could stop a new player.
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusActions.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

struct StarterContent : testing::Test {
    static ConfigArchive Build() {
        ConfigValidationResult problems;
        const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider("Content/Config"), problems);
        EXPECT_EQ(ListErrors(problems), "");
        return ExportGameConfigs(configs);
    }
    static void Load(SharedGameConfig& config) {
        ConfigValidationResult problems;
        Build().ImportInto(config, problems);
        EXPECT_EQ(ListErrors(problems), "");
    }
    void LogIn() {
        player.GameOnInitialLogin();
        player.GameOnSessionStarted();
        player.GameTick();
    }
    void FinishTutorial() {
        for (int phase = 1; phase <= 7; ++phase) {
            const auto step = static_cast<MainTutorialPhase>(phase);
            ASSERT_EQ(player.Do(SyncTutorialStepStateAction(step, phase == 1 ? "" : "robot", "Rusty")),
                      ActionResult::Success)
                << phase;
            ASSERT_EQ(player.Do(AddCompletedTutorialAction(ToName(step))), ActionResult::Success);
            EXPECT_GT(player.Currencies().GetAmount(CurrenciesType::Battergy), 0) << "or the campaign is closed";
        }
    }

    TestPlayer player{Load};
};

TEST_F(StarterContent, IsUnchangedAfterLoadingItsArchive) {
    const ConfigArchive archive = Build();
    ConfigValidationResult problems;
    const GameConfigs loaded = ImportGameConfigs(ConfigArchive::FromBytes(archive.ToBytes()), problems);
    EXPECT_EQ(ListErrors(problems), "");
    EXPECT_EQ(ExportGameConfigs(loaded).Hash(), archive.Hash());
}

TEST_F(StarterContent, KeepsTheTablesOfSkippedSources) {
    auto parameters = VettleGameConfigBuildParameters::CreateWithCsvFileSources();
    parameters.Choose("ArtifactsSource", "None");
    EXPECT_THROW(parameters.Choose("ArtifactsSource", "Nothing"), std::invalid_argument);
    const SourceFetcherProvider tables("Content/Config");
    const ConfigArchive before = Build();
    ConfigValidationResult problems;
    std::set<std::string> fetched;
    const auto postBuild = [&](const std::vector<SpreadsheetTable>& all) {
        for (const SpreadsheetTable& table : all) fetched.insert(table.name);
    };
    EXPECT_EQ(ExportGameConfigs(BuildGameConfigs(tables, problems, parameters, &before, postBuild)).Hash(),
              before.Hash());
    EXPECT_TRUE(fetched.contains("Offers") && !fetched.contains("ArtifactSetsConfig"));
    EXPECT_EQ(ListErrors(problems), "");
    fetched.clear();
    (void)BuildGameConfigs(tables, problems, parameters, nullptr, postBuild);
    EXPECT_TRUE(fetched.empty());
    EXPECT_GE(problems.ErrorCount(), 8) << "the tables of artifacts, for which there is no archive";
}

TEST_F(StarterContent, LetsANewPlayerFinishTheTutorial) {
    LogIn();
    const InitialCurrency& coins = *player.Config().globalOptions->initialCurrencies[0];
    EXPECT_EQ(player.Currencies().GetAmount(coins.currency), coins.amount);
    FinishTutorial();
    ASSERT_EQ(player.Robots().robots.Size(), 1);
    EXPECT_EQ(RobotModuleEquipUtils::GetCurrentModules(player, *player.Robots().robots[0]).size(), 6u);

    player.Currencies().AddCurrency(CurrenciesType::PrintKey, 1, player, {.source = "test"});
    EXPECT_EQ(player.Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX1)), ActionResult::Success);
    EXPECT_EQ(player.Do(LevelUpModuleAction("right_hand_ember")), ActionResult::Success);
    EXPECT_EQ(player.log, std::vector<std::string>());
}

TEST_F(StarterContent, UnlocksEachFeatureOnTheTrophyRoad) {
    LogIn();
    FinishTutorial();
    const auto& levels = player.Config().trophyRoadLevels;
    player.TrophyRoad().AddPlayerExperience(player, levels.Values().back().experience, {.source = "test"});
    for (const TrophyRoadLevelConfig& level : levels) {
        (void)player.Do(ConsumeTrophyRoadItemRewardsAction(level.level, {.source = "test"}));
        EXPECT_TRUE(player.TrophyRoad().GetIsClaimedReward(level, player)) << level.level;
    }
    EXPECT_TRUE(player.Towers().IsTowerUnlocked(TowerId::General));
    EXPECT_TRUE(player.IdleIncome().isUnlocked);
    EXPECT_TRUE(player.Artifacts().isUnlocked);
    const auto ofChests = [](const ModuleSharedData& module) { return module.chestsClassNumber > 0; };
    EXPECT_EQ(std::ssize(GetAvailableChestModules(player)),
              std::ranges::count_if(player.Config().modulesConfig, ofChests));
    EXPECT_EQ(player.log, std::vector<std::string>());
}

TEST_F(StarterContent, KeepsScrapModulesOfOldSavedGames) {
    LogIn();
    FinishTutorial();
    RobotSaveData& robot = *player.Robots().robots[0];
    robot.skeletonSharedData = player.Config().modulesConfig.Find(robot.skeletonModuleId);
    robot.modules = {"torso_bare", "head_scrap"}; // in the format of old saved games
    robot.torsoModuleId = robot.headModuleId = {};
    player.Tutorial().ids = {"Tutorial_Phase_7"};
    player.Reload(4);
    EXPECT_TRUE(player.Robots().robots[0]->torsoModuleId.IsNull());
    EXPECT_EQ(player.Robots().robots[0]->headModuleId, "head_scrap");
}

TEST_F(StarterContent, GrantsSubscriptionRewardsOnEachDay) {
    LogIn();
    FinishTutorial();
    player.TrophyRoad().AddPlayerExperience(player, 1'000'000, {.source = "test"});
    for (const TrophyRoadLevelConfig& level : player.Config().trophyRoadLevels)
        (void)player.Do(ConsumeTrophyRoadItemRewardsAction(level.level, {.source = "test"}));
    const MonthlySubscriptionConfig& pass = *MonthlySubscriptionData::GetApplicableConfig(player);
    player.GameGrantPurchase(MonthlySubscriptionPurchaseContent(pass.monthlySubscriptionId).PurchaseRewards(), "1");
    player.GameOnClaimedInAppProduct();

    for (int day = 0; day < pass.durationDays; ++day) {
        SCOPED_TRACE(day);
        player.Pass(std::chrono::hours(24));
        EXPECT_EQ(player.Do(MonthlySubscriptionClaimDailyRewardAction(day)), ActionResult::Success);
        EXPECT_EQ(player.Do(GachaChestBluePrintRewardsFreeAction()), ActionResult::Success);
        EXPECT_EQ(player.Do(IdleIncomeClaimRewardAction()), ActionResult::Success);
        EXPECT_EQ(player.Do(IdleIncomeDropMaximumPassiveIncomeFreeAction()), ActionResult::Success);
        if (!player.FirstIAPBonus().IsActive()) continue;
        player.Pass(std::chrono::milliseconds(1));
        EXPECT_EQ(player.Do(FirstIAPBonusClaimCurrentStepRewardAction()), ActionResult::Success);
    }
    EXPECT_TRUE(player.FirstIAPBonus().isCompleted);

    OrderedMap<ModuleTemplateId, int> blueprints;
    for (const auto& stack : player.Inventory().blueprints)
        if (stack->count > 0) blueprints.Add(ModuleTemplateId(stack->templateId), stack->count);
    const int dust = player.Currencies().GetAmount(CurrenciesType::ScrapDust);
    EXPECT_EQ(player.Do(ConvertBlueprintsToScrapDustAction(blueprints, false)), ActionResult::Success);
    EXPECT_GT(player.Currencies().GetAmount(CurrenciesType::ScrapDust), dust);
    EXPECT_EQ(player.log, std::vector<std::string>());
}

TEST_F(StarterContent, SellsEachOfferInTheShop) {
    LogIn();
    for (const auto currency : {CurrenciesType::Vuvo, CurrenciesType::Vettle, CurrenciesType::ScrapDust})
        player.Currencies().AddCurrency(currency, 100'000, player, {.source = "test"});
    std::set<std::string> seen;
    for (int day = 0; day < 30; ++day) {
        player.Pass(std::chrono::hours(24));
        player.TryActivateOfferGroups(nullptr);
        for (const auto& group : player.OfferGroups().ActiveGroups(player))
            for (const auto& offer : group->offers) {
                const auto& config = player.Config().offers[OfferId(offer.Key())];
                if (seen.insert(offer.Key().String()).second && config.metaResourcePrice)
                    EXPECT_EQ(player.Do(PurchaseSoftOfferAction(group->groupId, config.offerId, {.source = "test"})),
                              ActionResult::Success)
                        << config.offerId;
            }
    }
    for (const auto& group : player.Config().offerGroups)
        if (!group.activableParams ||
            group.activableParams->segments.IsEmpty()) // the other groups are for players with more progress
            for (const auto& offer : group.offers)
                EXPECT_TRUE(seen.contains(offer->offerId.String())) << offer->offerId;
    EXPECT_EQ(player.log, std::vector<std::string>());
}

} // namespace vettle

// Tests the checks that continue after a problem and report all of them.
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "Tests/SharedCode/Config/ValidConfig.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace testing;
using Config = SharedGameConfig;

std::vector<ValidationMessage> Check(const std::function<void(Config&)>& change) {
    Config config;
    FillValidConfig(config);
    change(config);
    ConfigValidationResult links, problems;
    config.Link(links);
    config.BuildTimeValidate(problems);
    return problems.messages;
}

struct Mistake {
    void (*change)(Config& config);
    std::vector<std::string> problems;
};

void ExpectReports(std::initializer_list<Mistake> changes) {
    for (const Mistake& c : changes) {
        std::vector<std::string> reports;
        for (const ValidationMessage& m : Check(c.change))
            if (m.sheetName != "SharedGameConfig") // leaves out the summary
                reports.push_back(m.sheetName + " " + m.configKey + " " + m.columnHint + ": " + m.message);
        EXPECT_EQ(reports, c.problems);
    }
}

TEST(ConfigReports, EndWithASummaryOfAllErrors) {
    const auto messages = Check([](Config& c) {
        Edit(c.passiveAbilitiesConfig).staticDataAddressableKey = nullptr;
        Edit(c.sparePartBoxesConfig).sparePartsValue = 12'500; // only a warning
        c.globalOptions->promoResumeMinBackgroundTime = ModelDuration(-1);
    });
    ASSERT_EQ(messages.size(), 4u);
    EXPECT_EQ(messages[0].level, ConfigLogLevel::Warning);
    EXPECT_EQ(messages[0].message, "SparePartsValue 12500 is not a whole thousand, the box label will show 12k");
    EXPECT_EQ(messages[3].message,
              "Separate Game config validation failed with 2 error(s):\n"
              "PassiveAbilitiesConfig | ConfigKey: berserk | Message: StaticDataAddressableKey is empty - configure "
              "static data\n"
              "GlobalOptions | ConfigKey: PromoResumeMinBackgroundTime | Message: PromoResumeMinBackgroundTime is "
              "-00:00:00.001, expected greater than 0\n");
    EXPECT_EQ(ToLine(messages[3]), "SharedGameConfig: Separate Game config validation failed with 2 error(s)");
}

std::vector<std::string> ReportsOnRecords(Config& config) {
    ConfigValidationResult problems;
    ValidateRecords(config, config, problems);
    std::vector<std::string> reports;
    for (const ValidationMessage& m : problems.messages)
        reports.push_back(m.sheetName + " " + m.configKey + ": " + m.message);
    return reports;
}

TEST(ConfigReports, FindMissingContentInRewards) {
    Config config;
    TrophyRoadLevelConfig level;
    level.level = 3;
    level.rewards = {CurrencyReward(CurrenciesType::Vettle, 1), BlueprintReward("no_such_module", 1)};
    config.trophyRoadLevels.Add(level);
    ShopOfferInfo offer;
    offer.offerId = "bag";
    offer.rewards = {ArtifactBoxReward({}, "no_such_slot", Rarity::Rare, ElementType::None, 1)};
    config.offers.Add(offer);
    EXPECT_THAT(ReportsOnRecords(config),
                UnorderedElementsAre("TrophyRoadLevels 3: a reward names a missing module no_such_module",
                                     "Offers bag: a reward names a missing artifact slot no_such_slot"));
}

TEST(ConfigReports, FindRewardsThatPlayersCannotOwn) {
    Config config;
    FillValidConfig(config);
    ShopOfferInfo offer;
    offer.offerId = "bag";
    offer.rewards = {RobotReward(), BlueprintReward("torso", 1), BlueprintReward("frame", 1)};
    config.offers.Add(offer);
    ConfigValidationResult links;
    config.Link(links);
    EXPECT_THAT(ReportsOnRecords(config),
                UnorderedElementsAre("Offers bag: a Robot brings nothing: give the Blueprint of its parts",
                                     "Offers bag: players can't own torso: it only fills an empty slot"));
}

TEST(ConfigReports, FindNegativePricesEmptyRewardsAndOverlappingSeasons) {
    Config config;
    ShopOfferInfo offer;
    offer.offerId = "bag";
    offer.metaResourcePrice = MetaResourcePrice{CurrencyMetaResource(CurrenciesType::Vuvo), -40};
    offer.rewards = {CurrencyReward(CurrenciesType::Vettle, 0)};
    config.offers.Add(offer);
    offer.offerId = "key";
    offer.metaResourcePrice = nullptr;
    offer.rewards = {TLEChestKeyRewardContainer(TLEChestKeyReward(0, "volcano_key"))};
    config.offers.Add(offer);
    ModulePriceConfig prices;
    prices.templateId = "torso_scrap";
    prices.price = {5, -1};
    config.modulePrices.Add(prices);
    TournamentLeagueConfig league;
    league.configId = 1;
    RecurringCalendarSchedule schedule;
    schedule.duration = {.days = 8};
    schedule.recurrence = {.days = 7};
    league.schedule = schedule;
    config.tournamentLeagueConfigs.Add(league);
    EXPECT_THAT(
        ReportsOnRecords(config),
        UnorderedElementsAre("Offers bag: a price of -40 would pay the player",
                             "Offers bag: the amount of a reward is 0", "Offers key: the amount of a reward is 0",
                             "ModulePrices torso_scrap: a price of -1 would pay the player",
                             "TournamentLeagueConfigs 1: the next occurrence starts before this one has ended"));
}

TEST(ConfigReports, FindErrorsOfArtifacts) {
    ExpectReports({
        {[](Config& c) { Edit(c.artifactSlotsConfig, 5).slotType = ArtifactSlotType::Pump; },
         {"ArtifactSlotsConfig  SlotType: 2 rows have SlotType Pump, expected exactly 1. Static data references slots "
          "by "
          "ArtifactSlotType, so it must map one-to-one onto the rows",
          "ArtifactSlotsConfig  SlotType: 0 rows have SlotType Optic, expected exactly 1. Static data references slots "
          "by ArtifactSlotType, so it must map one-to-one onto the rows"}},
        {[](Config& c) { Edit(c.artifactSetsConfig).abilityUnlockRequirements.Add(SetBonusUnlockRequirement{2}); },
         {"ArtifactSetsConfig rage AbilityUnlockRequirements: RequiredArtifactsCount must be positive and ascending, "
          "got "
          "2 after 2",
          "ArtifactSetsConfig rage PassiveAbility: PassiveAbility 'berserk' has 1 levels, the set has 2 unlock "
          "requirements"}},
        {[](Config& c) { Edit(c.artifactSetsConfig).dropWeight = 0; },
         {"ArtifactSetsConfig  : No set has a positive DropWeight, so a set can never be rolled"}},
        {[](Config& c) {
             c.artifactLevelsConfig = std::vector(c.artifactLevelsConfig.begin(), c.artifactLevelsConfig.end() - 1);
         },
         {"ArtifactLevelsConfig 4 : No row for level 4, expected one for every level up to the highest rarity MaxLevel "
          "4"}},
        {[](Config& c) {
             c.characteristicsGrowthTables.Add({"short", {1, 2, 3, 4}, {1}});
             Edit(c.artifactCharacteristicsConfig).rarityGrowthTables[0]->growthTableId =
                 ConfigRef<CharacteristicsGrowthTableConfig>("short");
         },
         {"CharacteristicsGrowthTables short CharacteristicValuesForPrimary: CharacteristicValuesForPrimary has 4 "
          "values, expected more than Common MaxLevel 4",
          "CharacteristicsGrowthTables short CharacteristicValuesForSecondary: CharacteristicValuesForSecondary has 1 "
          "values, expected more than SecondaryCharacteristicMaxLevel 1"}},
        {[](Config& c) { c.artifactsConstants->initialArtifacts = {CurrencyReward(CurrenciesType::Vuvo, 1)}; },
         {"ArtifactsConstants InitialArtifacts : InitialArtifacts has CurrencyReward, which is not in the whitelist"}},
        {[](Config& c) { Edit(c.artifactCharacteristicsConfig).rarityGrowthTables.RemoveAt(0); },
         {"ArtifactCharacteristicsConfig Attack RarityGrowthTables: 0 RarityGrowthTables entries have rarity Common, "
          "expected exactly 1"}},
        {[](Config& c) { Edit(c.characteristicsGrowthTables).characteristicValuesForSecondary.Add(3); },
         {"CharacteristicsGrowthTables growth CharacteristicValuesForSecondary: CharacteristicValuesForSecondary has 3 "
          "values, but only 2 can be read by the artifacts using this table, so the rest are never used"}},
    });
}

PlayerFullSquadArtifactData& BotArtifact(Config& c) { return *Edit(c.botSquadConfigs).robots[0]->artifacts[0]; }
#define WORN "BotSquadConfigs bots Artifacts: Robot Bolt artifact rage/Pump/Common"

TEST(ConfigReports, FindErrorsOfBotArtifacts) {
    ExpectReports({
        {[](Config& c) { BotArtifact(c).setId = "none"; },
         {"BotSquadConfigs bots Artifacts: Robot Bolt artifact none/Pump/Common has set, slot, rarity or secondary "
          "characteristic id not found in artifact configs"}},
        {[](Config& c) { Edit(c.botSquadConfigs).robots[0]->artifacts.Add(BotArtifact(c)); },
         {WORN " is not the only artifact in slot Pump"}},
        {[](Config& c) { Edit(c.artifactSlotsConfig, 1).unlockRequirement = SlotUnlockRequirement{2, Rarity::Rare}; },
         {WORN " is in a slot the robot's modules don't unlock: needs 2 modules of Rare or better"}},
        // An artifact of level 3 has passed two milestones.
        {[](Config& c) { BotArtifact(c).secondaryCharacteristics[0]->level = 1; }, {}},
        {[](Config& c) {
             auto& secondaries = BotArtifact(c).secondaryCharacteristics;
             secondaries.Add(secondaries[0]);
             secondaries.Add(secondaries[0]);
         },
         {WORN " has 3 secondary characteristics, max for its rarity is 2", WORN " has secondary Dodge more than once",
          WORN " has secondary Dodge more than once", WORN " has secondary Dodge more than once",
          WORN " secondary characteristics need 3 milestone levels, level 3 reaches only 2"}},
        {[](Config& c) { BotArtifact(c).secondaryCharacteristics[0]->characteristicId = "Health"; },
         {WORN " has the slot's main characteristic Health as a secondary"}},
    });
}

TEST(ConfigReports, FindErrorsOfGrowthFunds) {
    ExpectReports({
        {[](Config& c) { Edit(c.growthFunds, 1).precursor = nullptr; },
         {"GrowthFunds  Precursor: Funds first, second all start a chain for Saga, a mode has one chain"}},
        {[](Config& c) { Edit(c.growthFundMilestones, 1).milestones[0]->requirement = 30; },
         {"GrowthFunds second MilestonesConfig: Starts at requirement 30, which must be above the last requirement of "
          "Precursor 'first'"}},
        {[](Config& c) {
             GrowthFundConfig another = c.growthFunds["second"];
             another.growthFundId = "another";
             c.growthFunds.Add(another);
         },
         {"GrowthFunds another ProductId: ProductId 'second' is already used by another fund",
          "GrowthFunds first Precursor: Is the Precursor of 2 funds, a chain can't branch"}},
        {[](Config& c) { Edit(c.growthFunds).mode = TowerGrowthFundModeLink(); },
         {"GrowthFunds first Mode: Mode references tower '', which is missing in TowerConfig",
          "GrowthFunds second Precursor: Precursor 'first' must be a live fund of Saga"}},
        {[](Config& c) { Edit(c.growthFunds).milestonesConfig = ConfigRef<GrowthFundMilestonesConfig>("lost"); },
         {"GrowthFunds first MilestonesConfig: MilestonesConfig is the deleted sentinel '_deleted', point it at a live "
          "milestones config"}},
        {[](Config& c) { c.growthFunds.Add({"_deleted", {}, 0, {}, {}, {}, {}}); }, {}},
        {[](Config& c) { Edit(c.growthFundMilestones).milestones.Insert(0, GrowthFundMilestone{0, {}}); },
         {"GrowthFundMilestones first Milestones: Milestone 0 requirement 0 must be above 0",
          "GrowthFundMilestones first Milestones: Milestone 0 has 0 rewards, expected 1 to 3"}},
        {[](Config& c) { Edit(c.growthFundMilestones).featuredRewards = {CurrencyReward(CurrenciesType::Vuvo, 1)}; },
         {"GrowthFundMilestones first FeaturedRewards: Featured CurrencyReward matches no milestone reward"}},
    });
}

TEST(ConfigReports, AcceptRowsWithEarlierErrors) {
    ExpectReports({
        {[](Config& c) {
             Edit(c.artifactSlotsConfig, 1).unlockRequirement = nullptr;
             Edit(c.artifactSlotsConfig, 1).mainCharacteristic = nullptr;
             Edit(c.artifactCharacteristicsConfig).rarityGrowthTables[0] = nullptr;
             c.artifactsConstants->milestoneLevelInterval = 0;
             Edit(c.growthFunds).mode = nullptr;
             Edit(c.growthFundMilestones).milestones[0] = nullptr;
         },
         {"ArtifactSlotsConfig Pump UnlockRequirement: UnlockRequirement is missing or requires less than 1 module",
          "ArtifactsConstants MilestoneLevelInterval : MilestoneLevelInterval is 0, expected more than 0",
          "ArtifactCharacteristicsConfig Attack RarityGrowthTables: 0 RarityGrowthTables entries have rarity Common, "
          "expected exactly 1",
          "ArtifactSlotsConfig Pump MainCharacteristic: MainCharacteristic is missing or does not resolve",
          WORN " secondary characteristics need 1 milestone levels, level 3 reaches only 0",
          "GrowthFunds first Mode: Mode is missing",
          "GrowthFunds second Precursor: Precursor 'first' must be a live fund of Saga",
          "GrowthFundMilestones first Milestones: Milestone 0 requirement 0 must be above 0",
          "GrowthFundMilestones first Milestones: Milestone 0 has 0 rewards, expected 1 to 3",
          "GrowthFundMilestones first FeaturedRewards: Featured CurrencyReward matches no milestone reward"}},
    });
}

} // namespace
} // namespace vettle

#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

// The player owns an arm and five blueprints of it. A common blueprint gives 10 dust, an epic one gives none.
struct PlantPlayer : TestPlayer {
    PlantPlayer()
        : TestPlayer([](SharedGameConfig& config) {
              AddModules(config, {{.id = "arm", .type = ModuleType::LeftHand, .milestones = {{2, 5}}},
                                  {.id = "crown", .type = ModuleType::Head, .rarity = Rarity::Epic}});
              config.processingPlant.Add(
                  {.rarity = Rarity::Common, .scrapDustPerBlueprint = 10, .canAutoConvert = true});
          }) {
        Own(*this, {"arm", "crown"});
        Inventory().AddBlueprint(*this, "arm", 5, {.source = "test"});
        Inventory().AddBlueprint(*this, "crown", 5, {.source = "test"});
    }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
};

TEST(ProcessingPlant, ConvertsBlueprintsToDust) {
    PlantPlayer player;
    const auto convert = [&](OrderedMap<ModuleTemplateId, int> amounts) {
        return player.Do(ConvertBlueprintsToScrapDustAction(std::move(amounts), false));
    };
    EXPECT_EQ(convert({}), ActionResult::BlueprintNotAvailable);
    EXPECT_EQ(convert({{"arm", 0}}), ActionResult::BlueprintNotAvailable);
    EXPECT_EQ(convert({{"arm", 1}, {"none", 1}}), ActionResult::ModuleDoesntExist);
    EXPECT_EQ(convert({{"arm", 6}}), ActionResult::BlueprintNotAvailable);
    ASSERT_EQ(convert({{"arm", 3}, {"crown", 1}}), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::ScrapDust), 30);
    EXPECT_EQ(player.Inventory().FindBlueprint("arm")->count, 2);
}

TEST(ProcessingPlant, RefundsTheCostOfLevels) {
    PlantPlayer player;
    ModuleSaveData& arm = *player.Inventory().FindModule("arm");
    EXPECT_EQ(player.Do(ResetModuleLevelsAction({"arm"})), ActionResult::ModuleLevelAlreadyDefault);
    arm.level = 5; // the table no longer has the last two prices
    arm.rank = 1;
    EXPECT_EQ(player.Do(ResetModuleLevelsAction({"arm", "none"})), ActionResult::ModuleNotInInventory);
    ASSERT_EQ(player.Do(ResetModuleLevelsAction({"arm", "arm"})), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 600);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Didivar), 5);
    EXPECT_EQ(player.Inventory().FindModule("arm")->level, 0);
    EXPECT_EQ(player.Inventory().FindModule("arm")->rank, 1);
    arm.level = 1;
    ASSERT_EQ(player.Do(ResetModuleLevelsAction({"arm"})), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 600 + 100) << "the next level was never paid for";
}

TEST(ProcessingPlant, ConvertsNewBlueprintsByThePlayersRules) {
    PlantPlayer player;
    BlueprintAutoConversion::Outcome outcome;
    const auto resolve = [&](const char* id, int amount = 2) {
        return BlueprintAutoConversion::TryResolve(player, id, amount, outcome);
    };
    const auto choose = [&](Rarity rarity, bool isEnabled) {
        return player.Do(SetBlueprintAutoConvertAction(ModuleType::LeftHand, rarity, isEnabled));
    };
    EXPECT_EQ(choose(Rarity::Epic, true), ActionResult::BlueprintRarityNotAutoConvertible);
    EXPECT_EQ(choose(Rarity::Common, true), ActionResult::Success);
    EXPECT_EQ(choose(Rarity::Common, true), ActionResult::Success);
    EXPECT_EQ(player.ProcessingPlant().autoConvertRules.Size(), 1);
    EXPECT_EQ(resolve("arm"), ResolveResult::FeatureLocked);
    player.ProcessingPlant().isUnlocked = true;
    EXPECT_EQ(resolve("arm"), ResolveResult::Success);
    EXPECT_EQ(outcome.scrapDustAmount, 20);
    EXPECT_EQ(resolve("crown"), ResolveResult::RarityNotConvertible);
    EXPECT_EQ(resolve("none"), ResolveResult::ModuleNotFound);
    EXPECT_EQ(resolve("arm", 0), ResolveResult::InvalidRequest);
    EXPECT_EQ(choose(Rarity::Common, false), ActionResult::Success);
    EXPECT_EQ(resolve("arm"), ResolveResult::AutoConvertDisabled);
}

} // namespace vettle

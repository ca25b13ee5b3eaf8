#include "SharedCode/Modules/ModuleActions.h"

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct ModuleActionsTest : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        AddModules(config, {{.id = "torso",
                             .type = ModuleType::Torso,
                             .energyByRank = {0, 0},
                             .priceByLevel = {100, 200},
                             .milestones = {{2, 1}, {2, 7}}},
                            {.id = "head", .type = ModuleType::Head, .lastLevel = 2}});
    }};
    InventoryData& inventory = player.Inventory();

    ModuleSaveData& Module() { return *inventory.FindModule("torso"); }
    void Give(CurrenciesType currency, int amount) {
        player.Currencies().SetCurrency(currency, amount, player, CheatRewardSource);
    }
};

TEST_F(ModuleActionsTest, LevelUpNeedsEveryPartOfThePrice) {
    EXPECT_EQ(player.Do(LevelUpModuleAction("torso")), ActionResult::ModuleNotInInventory);
    Own(player, {"torso", "torso"});
    Give(CurrenciesType::Vettle, 300);
    EXPECT_EQ(player.Do(LevelUpModuleAction("torso")), ActionResult::Success);
    // The milestone also costs Didivar.
    EXPECT_EQ(player.Do(LevelUpModuleAction("torso")), ActionResult::NotEnoughResources);
    Give(CurrenciesType::Didivar, 10);

    player.messages.clear();
    const auto& events = player.Listen<AnalyticsEventMessage>();
    EXPECT_EQ(player.Do(LevelUpModuleAction("torso")), ActionResult::Success);
    EXPECT_EQ(Module().level, 2);
    EXPECT_EQ(inventory.modules[1]->level, 0); // only the first of two equal modules is upgraded
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 0);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Didivar), 3); // the later one of two milestones counts
    EXPECT_EQ(player.messages,
              (std::vector<std::string>{"CurrencyUpdatedMessage", "AnalyticsEventMessage", "CurrencyUpdatedMessage",
                                        "AnalyticsEventMessage", "ModuleLevelUpMessage"}));
    const auto& event = *events.back().event.As<PlayerEventEconomyTransaction>();
    EXPECT_EQ(event.source, "upgrade_module");
    EXPECT_EQ(event.sourceExtraInfo, "torso");
    EXPECT_EQ(event.sourceExtraValue, 3); // players see levels from 1

    EXPECT_EQ(player.Do(LevelUpModuleAction("torso")), ActionResult::UnknownError); // no price is left
}

TEST_F(ModuleActionsTest, RankUpSpendsTheGivenBlueprints) {
    Own(player, {"torso"});
    inventory.IncrementBlueprint(player, "torso", 5, CheatRewardSource);
    const auto rankUp = [this](List<Owned<BlueprintSaveData>> blueprints) {
        return player.Do(RankUpModuleAction("torso", std::move(blueprints)));
    };
    struct Case {
        const char* name;
        BlueprintSaveData blueprint;
    };
    for (const Case& c : {Case{"more than there are", {"torso", 6}}, Case{"of a module without any", {"head", 0}},
                          Case{"a negative number, which would add some", {"torso", -1}}}) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(rankUp({c.blueprint}), ActionResult::BlueprintNotAvailable);
    }

    EXPECT_EQ(rankUp({BlueprintSaveData{"torso", 3}, BlueprintSaveData{"torso", 1}}), ActionResult::Success);
    EXPECT_EQ(Module().rank, 1);
    EXPECT_EQ(inventory.FindBlueprint("torso")->count, 1);
    EXPECT_EQ(rankUp({}), ActionResult::ModuleNewRankNotValid); // the module has its highest rank
}

TEST_F(ModuleActionsTest, CreatesOnlyConfiguredModules) {
    EXPECT_EQ(player.Do(CreateModuleAction("wings", 0)), ActionResult::ModuleDoesntExist);
    EXPECT_EQ(player.Do(CreateModuleAction("torso", -1)), PlatformResult::UnknownError);
    EXPECT_EQ(player.Do(CreateModuleAction("torso", 1)), ActionResult::Success);
    EXPECT_EQ(Module().level, 1);
}

TEST_F(ModuleActionsTest, DeletesAllModulesWithTheGivenIds) {
    Own(player, {"torso", "head", "torso"});
    EXPECT_EQ(player.Do(DeleteModulesAction({"torso", "wings"})), ActionResult::Success);
    ASSERT_EQ(inventory.modules.Size(), 1);
    EXPECT_EQ(inventory.modules[0]->TemplateId(), "head");
}

TEST_F(ModuleActionsTest, CheatSetsEachModuleToTheNearestPossibleLevel) {
    Own(player, {"torso", "head"});
    const auto& resets = player.Listen<ModuleLevelResetMessage>();
    const auto setAll = [this](int level) { (void)player.Do(SetAllModuleLevelsCheatAction(level)); };
    setAll(-1); // all modules have level 0 already
    EXPECT_TRUE(resets.empty());
    setAll(99);
    EXPECT_EQ(Module().level, 2);                      // as many levels as prices
    EXPECT_EQ(inventory.FindModule("head")->level, 2); // the last level with characteristics
    ASSERT_EQ(resets.size(), 1u);
    EXPECT_EQ(resets[0].moduleIds, (List<ModuleTemplateId>{"torso", "head"}));
}

} // namespace
} // namespace vettle

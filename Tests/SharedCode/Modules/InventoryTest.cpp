#include "SharedCode/Modules/InventoryData.h"

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct InventoryTest : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        AddModules(config, {{.id = "torso", .type = ModuleType::Torso, .rarity = Rarity::Epic}});
    }};
    InventoryData& inventory = player.Inventory();

    int Stored() const {
        const BlueprintSaveData* stack = inventory.FindBlueprint("torso");
        return stack ? stack->count : -1;
    }
};

TEST_F(InventoryTest, FirstBlueprintBecomesTheModule) {
    struct Case {
        const char* name;
        bool isOwned;
        int count, stored;
        std::vector<std::string> messages;
    };
    const std::string module = "ModuleCreatedMessage", blueprint = "BlueprintUpdateMessage",
                      event = "AnalyticsEventMessage";
    for (const Case& c : {
             Case{"one of an unknown module", false, 1, 0, {event, module}},
             Case{"five of an unknown module", false, 5, 4, {event, module, event, blueprint}},
             Case{"none of an unknown module", false, 0, 0, {event, module}},
             Case{"three of a known one", true, 3, 3, {event, blueprint}},
             Case{"none of a known one", true, 0, 0, {}},
         }) {
        SCOPED_TRACE(c.name);
        inventory = {};
        if (c.isOwned) Own(player, {"torso"});
        player.messages.clear();
        EXPECT_EQ(inventory.AddBlueprint(player, "torso", c.count, CheatRewardSource), c.stored);
        EXPECT_EQ(player.messages, c.messages);
        EXPECT_EQ(inventory.modules.Size(), 1);
        EXPECT_EQ(Stored(), c.stored > 0 ? c.stored : -1);
    }
}

TEST_F(InventoryTest, SpendsAtMostTheStackButReportsTheFullAmount) {
    inventory.SpendBlueprint(player, "torso", 1, CheatRewardSource); // there is no stack yet
    EXPECT_TRUE(player.messages.empty());

    inventory.IncrementBlueprint(player, "torso", 5, CheatRewardSource);
    const auto& events = player.Listen<AnalyticsEventMessage>();
    inventory.SpendBlueprint(player, "torso", 7, CheatRewardSource);
    EXPECT_EQ(Stored(), 0);
    const auto& event = *events.back().event.As<PlayerEventEconomyTransaction>();
    EXPECT_EQ(event.direction, TransactionDirection::Spend);
    EXPECT_EQ(event.amount, 7);
    EXPECT_EQ(event.balance, 0);
    EXPECT_EQ(event.rarity, Rarity::Epic);
}

TEST_F(InventoryTest, HasNoBlueprintsAvailableWithoutAStack) {
    EXPECT_FALSE(inventory.IsBlueprintAvailable("torso", 0));
    inventory.IncrementBlueprint(player, "torso", 2, CheatRewardSource);
    EXPECT_TRUE(inventory.IsBlueprintAvailable("torso", 2));
    EXPECT_FALSE(inventory.IsBlueprintAvailable("torso", 3));
}

} // namespace
} // namespace vettle

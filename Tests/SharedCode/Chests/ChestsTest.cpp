#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;

static const ModelGuid kEvent{7, 8};

static MetaResourcePrice PrintKeys(int amount) {
    MetaResourcePrice price;
    price.resource = CurrencyMetaResource(CurrenciesType::PrintKey);
    price.amount = amount;
    return price;
}

// The player has ten print keys. The tutorial grants "arm" and "leg", "head" can be drawn, and "crown" is in a locked
// class.
struct ChestPlayer : TestPlayer {
    explicit ChestPlayer(const std::function<void(SharedGameConfig&)>& change = [](SharedGameConfig&) {})
        : TestPlayer([&](SharedGameConfig& config) {
              AddModules(config,
                         {{.id = "arm"}, {.id = "leg"}, {.id = "head"}, {.id = "crown", .rarity = Rarity::Epic}});
              std::vector<ModuleSharedData> modules = config.modulesConfig.Values();
              for (ModuleSharedData& module : modules) {
                  module.chestsClassNumber = module.templateId == ModuleTemplateId("crown") ? 2 : 1;
                  module.chestsWeight = module.templateId == ModuleTemplateId("head") ? 5 : 0;
              }
              modules.back().chestsWeight = 1000;
              config.modulesConfig = ConfigLibrary<ModuleTemplateId, ModuleSharedData>(std::move(modules));
              GachaChestsConfig& chests = *config.gachaChestsConfig;
              chests.gachaChestX1Price = PrintKeys(1);
              chests.gachaChestX2Price = PrintKeys(3);
              chests.gachaChestX1DropCount = 1;
              chests.gachaChestX2DropCount = 3;
              chests.gachaChestTutorialRewardDropX1 = "arm";
              chests.gachaChestTutorialRewardDropX2 = "leg";
              chests.gachaChestFreePeriodHours = ModelDuration(24h);
              change(config);
          }) {
        Currencies().AddCurrency(CurrenciesType::PrintKey, 10, *this, {.source = "test"});
    }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
};

TEST(StandardChest, GrantsTheTutorialsModulesFirst) {
    ChestPlayer player;
    const auto& opened = player.Listen<ChestsRewardCompletedMessage>();
    ASSERT_EQ(player.Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2)), ActionResult::Success);
    ASSERT_EQ(opened.size(), 1u);
    EXPECT_EQ(Show(opened[0].rewards), "ModuleReward arm, ModuleReward leg, ModuleReward head");
    EXPECT_EQ(player.GachaChests().gachaChestNumberOfDrops, 4);
    EXPECT_EQ(player.AmountOf(CurrenciesType::PrintKey), 7);
}

TEST(StandardChest, OpensOnlyForTheWholePrice) {
    ChestPlayer player;
    for (const auto& [drop, price] : {std::pair(GachaChestDropType::DropX1, 1), {GachaChestDropType::DropX2, 3}}) {
        const GachaChestsBlueprintRewardAction open(drop);
        player.Currencies().SetCurrency(CurrenciesType::PrintKey, price - 1, player, CheatRewardSource);
        EXPECT_NE(player.Do(open), ActionResult::Success) << price - 1 << " of " << price << " keys";
        player.Currencies().SetCurrency(CurrenciesType::PrintKey, price, player, CheatRewardSource);
        EXPECT_EQ(player.Do(open), ActionResult::Success);
        EXPECT_EQ(player.AmountOf(CurrenciesType::PrintKey), 0);
    }
}

TEST(StandardChest, IsFreeOncePerPeriod) {
    ChestPlayer player;
    const GachaChestBluePrintRewardsFreeAction open;
    EXPECT_EQ(player.Do(open), ActionResult::Success);
    EXPECT_TRUE(player.Inventory().IsModuleUnlocked("arm"));
    EXPECT_EQ(player.Do(open), PlatformResult::UnknownError);
    player.StartClock(player.Now() + ModelDuration(24h));
    EXPECT_EQ(player.Do(open), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::PrintKey), 10);
}

TEST(StandardChest, StaysClosedIfADropHasNoModule) {
    ChestPlayer player(
        [](SharedGameConfig& config) { config.gachaChestsConfig->gachaChestTutorialRewardDropX2 = "no"; });
    EXPECT_EQ(player.Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2)), PlatformResult::UnknownError);
    EXPECT_EQ(player.Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX1)), ActionResult::Success);
}

// The event's chest contains 50 Vettle and the epic crown. The crown is very rare, but guaranteed in each tenth drop.
struct EventChestPlayer : ChestPlayer {
    EventChestPlayer() {
        TLEChestEventContent content;
        content.keyId = "summer";
        content.buyX1Price = 2;
        content.guaranteeDropType = GuaranteeDropType::ItemRarity;
        content.guaranteedRewardRarity = Rarity::Epic;
        content.dropsForGuaranteedRewardCount = 10;
        content.conversionRateToStandaloneKey = 3;
        const auto add = [&](Poly<PlayerReward> reward, int weight) {
            TLEChestRewardItem item;
            item.reward = std::move(reward);
            item.weight = weight;
            content.rewardsToDrop.Add(item);
        };
        add(CurrencyReward(CurrenciesType::Vettle, 50), 2'000'000'000);
        add(BlueprintReward("crown", 1), 1);
        TLEChestEventModel event;
        event.id = kEvent;
        event.content = content;
        event.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(kEvent, event);
    }
    TLEChestEventModel& Event() { return *FindEvent<TLEChestEventModel>(kEvent); }
};

TEST(EventChest, GuaranteesEachTenthDrop) {
    EventChestPlayer player;
    const DropTLEGachaChestsRewardAction open(GachaChestDropType::DropX2, kEvent);
    ASSERT_EQ(player.Do(AddTLEChestKeysAction(39, "summer")), ActionResult::Success);
    ASSERT_EQ(player.Do(open), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 9 * 50);
    EXPECT_TRUE(player.Inventory().IsModuleUnlocked("crown"));
    EXPECT_EQ(player.Event().keysAmount, 19);
    EXPECT_EQ(player.Do(open), ActionResult::NotEnoughResources);
    EXPECT_EQ(player.Do(DropTLEGachaChestsRewardAction(GachaChestDropType::DropX1, {1, 1})),
              ActionResult::InvalidEventState);

    player.Event().chestDropsCount = 9;
    EXPECT_FALSE(player.Event().IsNewModuleGuaranteePossible(player)); // the player already has it
    EXPECT_EQ(player.Event().GetPoolOfNextDrop(player).size(), 1u);
    TLEChestEventContent content = *player.Event().EventContent();
    content.guaranteedRewardRarity = Rarity::Rare;
    player.Event().content = content;
    EXPECT_EQ(player.Event().GetPoolOfNextDrop(player).size(), 2u) << "the epic crown is not rare: anything may come";
}

TEST(EventChest, KeepsTheGuaranteeOnceThePlayerHasProgressTowardsIt) {
    EventChestPlayer player;
    for (const auto& [drops, expected] : {std::pair(0, 8), std::pair(9, 10), std::pair(20, 8)}) {
        player.Event().chestDropsCount = drops;
        TLEChestEventContent planned = *player.Event().EventContent();
        planned.dropsForGuaranteedRewardCount = 8;
        player.Event().PreserveProgress(planned, player);
        EXPECT_EQ(planned.dropsForGuaranteedRewardCount, expected) << drops;
    }
}

TEST(EventChest, ConvertsLeftoverKeysToPrintKeysOnce) {
    EventChestPlayer player;
    const ConvertExpiredTLEChestKeysAction convert(kEvent);
    player.Event().keysAmount = 7;
    EXPECT_EQ(player.Do(convert), ActionResult::InvalidEventState); // the event is still active
    player.Event().phase = LiveOpsEventPhase::Review;
    EXPECT_TRUE(player.Event().IsKeyConsumePossible());
    ASSERT_EQ(player.Do(convert), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::PrintKey), 10 + 21);
    EXPECT_EQ(player.Event().keysAmount, 0);
    EXPECT_TRUE(player.Event().IsFinalized());
    EXPECT_FALSE(player.Event().IsKeyConsumePossible());
    EXPECT_EQ(player.Do(convert), ActionResult::InvalidEventState);
}

TEST(EventChest, AddsKeysToTheActiveEvent) {
    EventChestPlayer player;
    ASSERT_EQ(player.Do(AddTLEChestKeysAction(4, "summer")), ActionResult::Success);
    TLEChestEventModel next = player.Event();
    player.Event().phase = LiveOpsEventPhase::Review;
    next.id = {7, 7};
    next.keysAmount = 0;
    player.Events().Add(next.id, next);
    ASSERT_EQ(player.Do(AddTLEChestKeysAction(10, "summer")), ActionResult::Success);
    EXPECT_EQ(player.FindEvent<TLEChestEventModel>(next.id)->keysAmount, 10);
    EXPECT_EQ(player.Event().keysAmount, 4) << "until they are converted";
    const TLEChestKeyMetaResource keys("summer");
    EXPECT_FALSE(keys.TrySpend(player, 11, {.source = "test"}));
    EXPECT_TRUE(keys.TrySpend(player, 10, {.source = "test"})) << "the last one, too";
    EXPECT_EQ(keys.GetOwned(player), 0);
}

TEST(EventChest, ReportsErrorsOfItsContent) {
    EventChestPlayer player;
    TLEChestEventContent content = *player.Event().EventContent();
    content.rewardsToDrop[1]->reward = BlueprintReward("head", 2);
    content.rewardsToDrop[0]->reward = ModuleReward("head");
    TLEChestWidgetDataModulesSet set;
    content.widgets.Add(set);
    set.modules.Add(ModuleType::Skeleton, "crown");
    content.widgets.Add(set);
    ConfigValidationResult problems;
    content.Validate(problems, player.Config());
    std::vector<std::string> texts;
    for (const ValidationMessage& problem : problems.messages) texts.push_back(problem.message);
    EXPECT_EQ(
        texts,
        (std::vector<std::string>{
            "Guarantee Reward Rarity Epic is not found in RewardsToDrop",
            "Reward at index 0 contains forbidden reward: ModuleReward. Only Blueprint or Currency rewards allowed",
            "Reward at index 1 contains blueprint with amount 2. Only amount 1 is allowed for blueprints",
            "Widget at index 0 does not have skeleton for the set",
            "Widget at index 1 has wrong robot setup for Skeleton",
            "Widget at index 1 uses crown that is not in Rewards list"}));
}

// Otherwise players could open chests for free, or lose keys that they have paid for.
TEST(EventChest, ReportsPricesAndRatesOfZero) {
    EventChestPlayer player;
    const auto levelsOfProblems = [&](const std::function<void(TLEChestEventContent & content)>& change) {
        TLEChestEventContent content = *player.Event().EventContent();
        change(content);
        ConfigValidationResult problems;
        content.Validate(problems, player.Config());
        std::vector<ConfigLogLevel> levels;
        for (const ValidationMessage& problem : problems.messages) levels.push_back(problem.level);
        return levels;
    };
    using Levels = std::vector<ConfigLogLevel>;
    using Content = TLEChestEventContent;
    for (int Content::* const number :
         {&Content::buyX1Price, &Content::keyPriceInVuvo, &Content::conversionRateToStandaloneKey,
          &Content::dropsForGuaranteedRewardCount})
        EXPECT_EQ(levelsOfProblems([&](Content& content) { content.*number = 0; }), Levels{ConfigLogLevel::Error});
    EXPECT_EQ(levelsOfProblems([](Content& content) { content.dropsForGuaranteedRewardCount = 1; }),
              Levels{ConfigLogLevel::Warning});
    EXPECT_EQ(levelsOfProblems([](Content& content) {
                  content.dropsForGuaranteedRewardCount = 0;
                  content.guaranteeDropType = GuaranteeDropType::None;
              }),
              Levels());
}

} // namespace vettle

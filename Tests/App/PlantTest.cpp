#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Features/Start/States/ReloadState.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/NewsService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Support/Writable.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/IShopWindow.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr const char* kFirstBlueprint = "blueprintSection/content/list/viewport/content/blueprint";

// The player gets exactly the dust that the plant shows, and only once.
TEST(ProcessingPlant, ConvertsSelectedBlueprintsToDust) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    game.Tap("plantEntry/button");
    game.Run(2s);
    game.Tap("ProcessingPlantInfoPopup/closeButton"); // the plant explains itself on the first visit
    game.Run(1s);
    const auto dust = [] { return Services().currencies.GetAmount(CurrenciesType::ScrapDust); };
    const int before = dust();
    const auto sheets = [&] {
        return std::ranges::count_if(game.Get("blueprintSection/content/sheets").Children(), &Node::IsActiveSelf);
    };
    EXPECT_EQ(sheets(), 0);
    game.Tap(kFirstBlueprint);
    game.Run(500ms);
    EXPECT_EQ(sheets(), 1) << "the machine shows the selected blueprint";
    game.Tap("blueprintSection/content/tradeButton");
    game.Run(1s);
    const int promised = std::stoi(game.Text("ConfirmConversionPopup/rewards"));
    EXPECT_GT(promised, 0);
    game.Tap("ConfirmConversionPopup/confirmButton");
    game.Run(2s);
    EXPECT_EQ(dust() - before, promised);
    game.Tap("ScrollRewardsTransparentWindow/closeButton");
    game.Run(1s);
    game.Tap("blueprintSection/content/tradeButton"); // nothing is selected now
    game.Run(1s);
    EXPECT_FALSE(game.Shows<PreloadedUITooltip>());
    EXPECT_EQ(dust() - before, promised);
}

TEST(ProcessingPlant, ResetModulesAreWeakerInTheRobotsWindow) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    const auto robot = Services().robots.GetCurrentRobotContainer();
    const ModuleTemplateId worn = robot->skeletonModule->TemplateId();
    Grant(game, {CurrencyReward(CurrenciesType::Vettle, 10'000)});
    EXPECT_EQ(game.backend.ExecuteAction(LevelUpModuleAction(worn)), ActionResult::Success);
    game.Tap("robotButton");
    game.Run(2s);
    EXPECT_EQ(game.backend.ExecuteAction(ResetModuleLevelsAction({worn})), ActionResult::Success);
    EXPECT_EQ(game.Text("RobotWindow/powerHint/powerText"), FormattedAmount(robot->GetTotalPower()));
}

struct PlantTest : testing::Test {
    void EnterPlant() {
        EnterWorkshop(game);
        game.Tap("plantEntry/button");
        game.Run(2s);
        game.Tap("ProcessingPlantInfoPopup/closeButton");
        game.Run(1s);
    }

    GameHost game{{.files = UnlockedPlayer(), .loadConfig = [] {
                       LoadedConfig loaded = LoadGameConfig();
                       const auto& config = dynamic_cast<const SharedGameConfig&>(*loaded.shared);
                       for (const ModulePriceConfig& module : config.modulePrices)
                           for (int& price : Writable(module).price) price = 0;
                       return loaded;
                   }}};
};

TEST_F(PlantTest, ShowsTheDustAfterFastChanges) {
    Grant(game, {BlueprintReward("head_scrap", 9)});
    EnterPlant();
    game.Tap(kFirstBlueprint);
    game.Run(1s);
    const char* const dust = "blueprintSection/content/yields/0/amount";
    EXPECT_EQ(game.Text(dust), "+1");
    for (const char* const step : {"plusOneButton", "minusOneButton"})
        game.Tap(game.Get(std::string("SelectItemsAmountTooltip/") + step));
    game.Run(1s);
    EXPECT_EQ(game.Text(dust), "+1");
}

TEST_F(PlantTest, TapThatClosesAHintAlsoSelectsABlueprint) {
    EnterPlant();
    for (const char* const pressed : {kFirstBlueprint, kFirstBlueprint, kFirstBlueprint, // selects, closes, deselects
                                      "blueprintSection/content/infoButton", kFirstBlueprint}) {
        game.Tap(pressed);
        game.Run(500ms);
    }
    EXPECT_GT(std::stoi(game.Text("blueprintSection/content/yields/0/amount")), 0);
}

TEST_F(PlantTest, FreeModuleIsResetWithoutAReward) {
    EnterPlant();
    for (const auto& [module, level] : {std::pair("head_tide", 9), std::pair("legs_tide", 1)}) // no robot uses them
        (void)game.backend.ExecuteAction(CreateModuleAction(module, level));
    game.Tap("moduleSection/tabButton");
    game.Run(1s);
    for (const char* const module : {"module", "module#2", "module#3"})
        game.Tap(Format("moduleSection/content/list/viewport/content/{0}", module));
    auto& list = dynamic_cast<ScrollView&>(game.Get("moduleSection/content/list"));
    list.SetNormalizedPosition({0, 0}); // its lower end
    game.Tap("moduleSection/content/tradeButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("ConfirmConversionPopup/title"), "1 in use! Back to level 1?");
    const auto module = game.Get("ConfirmConversionPopup").FindAllBelow<ModuleCardItemView>().front()->GetModule();
    EXPECT_TRUE(Services().robots.IsModuleUsedRobot(module->TemplateId())) << "the others may need scrolling";
    game.SavePicture("build/Pictures/plant-for-nothing.png");
    game.Tap("ConfirmConversionPopup/confirmButton");
    game.Run(2s);
    EXPECT_EQ(Services().modules.GetModuleContainerByTemplateId(module->TemplateId())->GetLevelIndex(), 0);
    EXPECT_FALSE(game.Shows<ScrollRewardsWindowBase>()) << "an empty reward screen must not open";
    EXPECT_LT(list.NormalizedPosition().y, 0.5f) << "the list jumps to its beginning";
}

// The player first sees the blueprints, and then the dust into which they are converted. Pictures are in
// build/Pictures.
TEST(ProcessingPlant, ConvertsNewBlueprintsByItsRules) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    for (const char* const tap : {"plantEntry/button", "ProcessingPlantInfoPopup/closeButton", "autoConvertButton",
                                  "ProcessingPlantAutoConversionPopup/items/1", "saveButton"}) { // uncommon heads
        game.Tap(tap);
        game.Run(1s);
    }
    const List<Poly<PlayerReward>> rewards{BlueprintReward("head_moss", 4), BlueprintReward("torso_moss", 2)};
    Grant(game, {BlueprintReward("head_moss", 4), BlueprintReward("torso_moss", 2)});
    const int before = Services().currencies.GetAmount(CurrenciesType::ScrapDust);
    ShowRewardScreensAsync(rewards);
    game.Run(1s);
    for (int picture = 0; picture < 10; ++picture) {
        game.SavePicture(Format("build/Pictures/dust-{0}.png", picture));
        game.Run(100ms);
    }
    game.Run(1s);
    const int dust = 4 * game.backend.Player().Config().processingPlant[Rarity::Uncommon].scrapDustPerBlueprint;
    EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::ScrapDust) - before, dust);
    EXPECT_EQ(game.Text("ScrollRewardsTransparentWindow/fewRewards/reward/amount"), std::to_string(dust));
}

// The player keeps some blueprints, and a rule converts new ones to dust.
struct NewBlueprintsTest : testing::Test {
    void Begin(MemoryFiles files, std::function<LoadedConfig()> loadConfig = LoadGameConfig) {
        game.reset();
        game = std::make_unique<GameHost>(GameOptions{.files = std::move(files), .loadConfig = std::move(loadConfig)});
        EnterWorkshop(*game);
    }
    void SetRule(bool isOn) {
        ASSERT_EQ(game->backend.ExecuteAction(SetBlueprintAutoConvertAction(ModuleType::Head, Rarity::Uncommon, isOn)),
                  ActionResult::Success);
    }
    void GiveTenBlueprints() {
        Grant(*game, {BlueprintReward("head_moss", 10)});
        kept = Heads();
        before = Dust();
    }
    void SendMail(int blueprints) {
        Grant(*game, {BlueprintReward("head_moss", blueprints)});
        Services().news.AddGift("mail", {BlueprintReward("head_moss", blueprints)});
        Services().news.onNews.Raise();
    }
    void WaitFor(const char* screen) {
        game->RunUntil([&] { return game->engine.stage.FindActive(screen) != nullptr; }, 20s);
        game->Run(3s);
    }
    static int Heads() { return Services().backend.Player().Inventory().FindBlueprint("head_moss")->count; }
    static int Dust() { return Services().currencies.GetAmount(CurrenciesType::ScrapDust); }
    static int DustOf(int blueprints) {
        return blueprints *
               Services().backend.Player().Config().processingPlant[Rarity::Uncommon].scrapDustPerBlueprint;
    }

    std::unique_ptr<GameHost> game;
    int kept = 0, before = 0;
};

TEST_F(NewBlueprintsTest, AreShownUnchangedAfterTheRuleChanges) {
    for (const bool wasOn : {true, false}) {
        SCOPED_TRACE(wasOn ? "the rule is removed" : "the rule is added");
        Begin(UnlockedPlayer());
        GiveTenBlueprints();
        SetRule(wasOn);
        SendMail(2);
        for (int look = 0; look < 3; ++look) {
            WaitFor("ScrollRewardsTransparentWindow");
            EXPECT_EQ(Heads() - kept, wasOn ? 0 : 2);
            EXPECT_EQ(Dust() - before, wasOn ? DustOf(2) : 0);
            EXPECT_EQ(game->Text("ScrollRewardsTransparentWindow/fewRewards/reward/amount"),
                      wasOn ? std::to_string(DustOf(2)) : "×2");
            SetRule(!wasOn);
            Services().states.Enter<ReloadState>();
            game->Run(1s);
        }
    }
}

TEST_F(NewBlueprintsTest, BecomeDustOnceWhenTheGameIsKilled) {
    Begin(UnlockedPlayer());
    SetRule(true);
    GiveTenBlueprints();
    std::vector<MemoryFiles> ends{FilesOf(*game)};
    SendMail(4);
    for (int frame = 0; frame < 200; ++frame) {
        const MemoryFiles now = FilesOfKilled(*game);
        if (now.all != ends.back().all) {
            MemoryFiles between = ends.back(); // as if the game had ended after writing the first of two files
            for (const char* const name : {"orders", "orders.copy"}) between.all[name] = now.all.at(name);
            if (frame > 0) ends.push_back(between);
            ends.push_back(now);
        }
        game->Run(20ms);
    }
    ASSERT_GE(ends.size(), 4u) << "the files must change for the blueprints and for the dust";
    for (std::size_t i = 1; i < ends.size(); ++i) {
        SCOPED_TRACE(i);
        Begin(ends[i]);
        EXPECT_FALSE(Services().news.HasNews());
        EXPECT_EQ(DustOf(Heads() - kept) + Dust() - before, DustOf(4));
        EXPECT_GE(Heads(), kept);
    }
}

TEST_F(NewBlueprintsTest, UsedBlueprintsDoNotBlockOthers) {
    Begin(UnlockedPlayer());
    SetRule(true);
    Grant(*game, {BlueprintReward("head_drip", 9)});
    GiveTenBlueprints();
    Services().news.AddGift("mail", {BlueprintReward("head_moss", kept + 1), BlueprintReward("head_drip", 2)});
    Services().news.onNews.Raise();
    WaitFor("ScrollRewardsTransparentWindow");
    EXPECT_EQ(Heads(), kept);
    EXPECT_EQ(Dust() - before, DustOf(2));
}

TEST_F(NewBlueprintsTest, StayIfThePlayerHasBoughtThem) {
    Begin(UnlockedPlayer());
    SetRule(true);
    GiveTenBlueprints();
    OpenShop({.source = "Test", .sectionId = "Bundles"});
    game->Run(2s);
    game->Tap("Offer_robot_set_moss/buyButton");
    WaitFor("ScrollRewardsSolidWindow");
    EXPECT_EQ(Heads() - kept, 1);
}

// Earlier versions of the game also converted bought blueprints.
TEST_F(NewBlueprintsTest, AreShownAsDustIfAnEarlierVersionHasConvertedThem) {
    Begin(UnlockedPlayer());
    GiveTenBlueprints();
    const News bought{.content = Poly<BackendPurchaseContent>(OfferPurchaseContent()),
                      .granted = {{BlueprintReward("head_moss", 2)}}};
    const Text newsId = Services().news.Add(bought).id;
    Services().news.SaveScrapDust(newsId, {{"head_moss", DustOf(1)}});
    Services().states.Enter<ReloadState>();
    WaitFor("ScrollRewardsSolidWindow");
    EXPECT_EQ(game->Text("ScrollRewardsSolidWindow/fewRewards/reward/amount"), std::to_string(DustOf(2)));
    EXPECT_EQ(Heads(), kept);
}

TEST_F(NewBlueprintsTest, SubscriptionBlueprintsBecomeDustOnce) {
    Begin(UnlockedPlayer(), [] {
        LoadedConfig loaded = LoadGameConfig();
        const auto& config = dynamic_cast<const SharedGameConfig&>(*loaded.shared);
        for (const MonthlySubscriptionConfig& contract : config.monthlySubscriptionConfigs)
            Writable(contract).instantReward = {BlueprintReward("head_moss", 3)};
        return loaded;
    });
    SetRule(true);
    GiveTenBlueprints();
    OpenShop({.source = "Test", .sectionId = "MonthlySubscription"});
    game->Run(2s);
    game->Tap("prePurchase/buyButton");
    game->Tap("ModalChoicePopup/confirmButton");
    for (int look = 0; look < 2; ++look) {
        game->Tap("MonthlySubscriptionPurchasePopup/nextButton");
        WaitFor("ScrollRewardsSolidWindow");
        EXPECT_EQ(Heads(), kept);
        EXPECT_EQ(Dust() - before, DustOf(3));
        Services().states.Enter<ReloadState>();
        game->Run(1s);
    }
}

} // namespace
} // namespace vettle

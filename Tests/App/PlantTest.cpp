#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Features/Start/States/ReloadState.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/NewsService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Rewards/ScrollRewardsWindow.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr const char* kFirstBlueprint = "blueprintSection/content/list/viewport/content/blueprint";

// What the machine shows is what it gives, however often it is asked.
TEST(ProcessingPlant, MakesDustOfWhatThePlayerCanSpare) {
    GameHost game{{.files = OpenPlayer()}};
    EnterWorkshop(game);
    game.Tap("plantEntry/button");
    game.Run(2s);
    game.Tap("ProcessingPlantInfoPopup/closeButton"); // it explains itself once
    game.Run(1s);
    const auto dust = [] { return Services().currencies.GetAmount(CurrenciesType::ScrapDust); };
    const int before = dust();
    const auto sheets = [&] {
        return std::ranges::count_if(game.Get("blueprintSection/content/sheets").Children(), &Node::IsActiveSelf);
    };
    EXPECT_EQ(sheets(), 0);
    game.Tap(kFirstBlueprint);
    game.Run(500ms);
    EXPECT_EQ(sheets(), 1) << "the machine chews what he has chosen";
    game.Tap("blueprintSection/content/tradeButton");
    game.Run(1s);
    const int promised = std::stoi(game.Text("ConfirmConversionPopup/rewards"));
    EXPECT_GT(promised, 0);
    game.Tap("ConfirmConversionPopup/confirmButton");
    game.Run(2s);
    EXPECT_EQ(dust() - before, promised);
    game.Tap("ScrollRewardsTransparentWindow/closeButton");
    game.Run(1s);
    game.Tap("blueprintSection/content/tradeButton"); // nothing is chosen now
    game.Run(1s);
    EXPECT_EQ(dust() - before, promised);
}

struct PlantTest : testing::Test {
    void EnterPlant() {
        EnterWorkshop(game);
        game.Tap("plantEntry/button");
        game.Run(2s);
        game.Tap("ProcessingPlantInfoPopup/closeButton");
        game.Run(1s);
    }

    GameHost game{{.files = OpenPlayer(), .loadConfig = [] {
                       LoadedConfig loaded = LoadGameConfig();
                       const auto& config = dynamic_cast<const SharedGameConfig&>(*loaded.shared);
                       for (const ModulePriceConfig& module : config.modulePrices)
                           for (int& price : const_cast<ModulePriceConfig&>(module).price) price = 0;
                       return loaded;
                   }}};
};

TEST_F(PlantTest, CountsWhatIsChosenHoweverFastThatChanges) {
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

TEST_F(PlantTest, APartThatCostNothingIsResetWithoutAReward) {
    EnterPlant();
    game.Tap("moduleSection/tabButton");
    game.Run(1s);
    const auto module = game.Find<ModuleCardItemView>()->GetModule();
    game.Tap("moduleSection/content/list/viewport/content/module");
    game.Tap("moduleSection/content/tradeButton");
    game.Run(1s);
    game.SavePicture("build/Pictures/plant-for-nothing.png");
    game.Tap("ConfirmConversionPopup/confirmButton");
    game.Run(2s);
    EXPECT_EQ(Services().modules.GetModuleContainerByTemplateId(module->TemplateId())->GetLevelIndex(), 0);
    EXPECT_FALSE(game.Shows<ScrollRewardsWindowBase>()) << "\"All yours!\", and nothing there";
}

// The player sees the blueprints first, and then what has become of them. A strip of it lies in build/Pictures.
TEST(ProcessingPlant, TakesWhatItsRulesSayFromTheRewardScreen) {
    GameHost game{{.files = OpenPlayer()}};
    EnterWorkshop(game);
    ASSERT_EQ(game.game.backend.ExecuteAction(SetBlueprintAutoConvertAction(ModuleType::Head, Rarity::Uncommon, true)),
              ActionResult::Success);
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
    const int dust = 4 * game.game.backend.Player().Config().processingPlant[Rarity::Uncommon].scrapDustPerBlueprint;
    EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::ScrapDust) - before, dust);
    EXPECT_EQ(game.Text("ScrollRewardsTransparentWindow/fewRewards/reward/amount"), std::to_string(dust));
}

// The game ends over a letter, a purchase or a farewell, and the next one tells it again.
TEST(ProcessingPlant, TakesTheBlueprintsOfNewsOnceHoweverOftenTheyAreTold) {
    GameHost game{{.files = OpenPlayer()}};
    EnterWorkshop(game);
    ASSERT_EQ(game.game.backend.ExecuteAction(SetBlueprintAutoConvertAction(ModuleType::Head, Rarity::Uncommon, true)),
              ActionResult::Success);
    Grant(game, {BlueprintReward("head_moss", 10)}); // he wants to keep them
    const auto heads = [] { return Services().backend.Player().Inventory().FindBlueprint("head_moss")->count; };
    const int kept = heads();
    Grant(game, {BlueprintReward("head_moss", 1)});
    Services().news.KeepPresent("mail", {BlueprintReward("head_moss", 1)});
    Services().news.onNews.Raise();
    const int dust = game.game.backend.Player().Config().processingPlant[Rarity::Uncommon].scrapDustPerBlueprint;
    const int before = Services().currencies.GetAmount(CurrenciesType::ScrapDust);
    for (int look = 0; look < 3; ++look) {
        game.RunUntil([&] { return game.game.engine.stage.FindActive("ScrollRewardsTransparentWindow") != nullptr; },
                      20s);
        game.Run(3s);
        EXPECT_EQ(heads(), kept);
        EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::ScrapDust) - before, dust);
        EXPECT_EQ(game.Text("ScrollRewardsTransparentWindow/fewRewards/reward/amount"), std::to_string(dust))
            << "he sees again what has become of it";
        Services().states.Enter<ReloadState>();
        game.Run(1s);
    }
}

} // namespace
} // namespace vettle

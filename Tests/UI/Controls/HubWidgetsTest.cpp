#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Player/CurrencyCollector.h"
#include "Services/Scene/TimeScaleService.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Items/PlayerPanel.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UISpeedUpTimeComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {
namespace {

struct ShopWindow : WindowBase {};

struct HubWidgetsTest : TestScreen {
    HubWidgetsTest()
        : TestScreen([](SharedGameConfig& config) {
              config.rechargeableConfigs.Add({CurrenciesType::Battergy, 10, 1, ModelDuration(1h)});
              for (int level = 1; level <= 4; ++level) {
                  TrophyRoadLevelConfig row;
                  row.level = level;
                  row.experience = (level - 1) * 1000;
                  row.rewards = {CurrencyReward(CurrenciesType::Vuvo, 5)};
                  config.trophyRoadLevels.Add(row);
              }
          }) {}

    void Give(CurrenciesType type, int amount) { (void)services->currencies.TryAdd(type, amount, ItemType::Reward); }
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }
};

TEST_F(HubWidgetsTest, CurrencyBarFollowsEachBalance) {
    Give(CurrenciesType::Vettle, 24'310);
    AddTemplate<ShopWindow>(engine.catalogue, "ShopWindow");
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    EXPECT_EQ(TextOf(bar, "0/valueText"), "24,310");
    EXPECT_EQ(TextOf(bar, "2/valueText"), "0/10");
    Give(CurrenciesType::Battergy, 8);
    Give(CurrenciesType::Vettle, 1'500'000);
    EXPECT_EQ(TextOf(bar, "0/valueText"), "1,524M");
    EXPECT_EQ(TextOf(bar, "2/valueText"), "8/10");

    bar.UpdateText(CurrenciesType::Battergy, 3, true);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "5/10");
    Run(100ms);
    bar.UpdateText(CurrenciesType::Battergy, 1, true); // while the picture still pulses
    Run(1s);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "8/10");
    EXPECT_EQ(bar.GetImage(CurrenciesType::Battergy)->scale->x, 1);

    std::vector<CurrenciesType> clicked;
    bar.onCurrencyBuyClicked.Add([&](CurrenciesType type) { clicked.push_back(type); });
    Tap(*bar.FindNode("1/buyButton"));
    EXPECT_EQ(clicked, std::vector{CurrenciesType::Vuvo});

    bar.Hide(200ms);
    Run(300ms);
    Tap(*bar.FindNode("1/buyButton")); // the button is outside the screen
    EXPECT_EQ(clicked.size(), 1u);
}

TEST_F(HubWidgetsTest, CurrencyBarShowsTheLatestChange) {
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    Give(CurrenciesType::Vettle, 500);
    bar.UpdateText(CurrenciesType::Vettle, 500, true);
    Run(100ms);
    (void)services->currencies.TrySpend(CurrenciesType::Vettle, 300, ItemType::Reward);
    Run(1s);
    EXPECT_EQ(TextOf(bar, "0/valueText"), "200");

    bar.UpdateText(CurrenciesType::Vettle, 100, false); // announces an amount that the player gets later
    Run(100ms);
    Give(CurrenciesType::Vettle, 100);
    EXPECT_NE(TextOf(bar, "0/valueText"), "300");
    Run(1s);
    EXPECT_EQ(TextOf(bar, "0/valueText"), "300");

    bar.Hide({});
    const float hidden = bar.anchoredPosition->y;
    bar.Show(500ms);
    Run(50ms);
    bar.Hide(200ms);
    Run(1s);
    EXPECT_EQ(bar.anchoredPosition->y, hidden);
}

TEST_F(HubWidgetsTest, OffersAConversionOrASourceForAMissingCurrency) {
    ResourceConversionConfig row;
    row.received = CurrencyMetaResource(CurrenciesType::Battergy);
    row.spent = CurrencyMetaResource(CurrenciesType::Vuvo);
    row.rate = 10;
    backend.config->resourceConversions.Add(row);
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    const auto popup = [&]() -> Node* { // the visible pop-up
        Run(1s);
        const auto popups = services->uiCore.popupCanvas.FindAllBelow<PopupView>();
        const auto shown = std::ranges::find_if(popups, &Node::IsActive);
        return shown == popups.end() ? nullptr : *shown;
    };
    const auto press = [&](const char* button) { Tap(*popup()->FindNode(button)); };

    Tap(*bar.FindNode("2/buyButton"));
    EXPECT_EQ(TextOf(*popup(), "title"), "Not enough: Battergy");
    EXPECT_EQ(TextOf(*popup(), "fromCurrency/amount"), "10");
    SavePicture("conversion");
    press("convertButton"); // the player has no Vuvo either
    EXPECT_EQ(TextOf(*popup(), "title"), "Not enough: Vuvo");
    EXPECT_EQ(TextOf(*popup(), "currency/amount"), "10");
    SavePicture("not-enough");
    press("closeButton");
    Give(CurrenciesType::Vuvo, 15);
    press("convertButton");
    EXPECT_FALSE(popup());
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vuvo), 5);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "0/10"); // until the player has seen the reward
    Run(1s);
    services->ui.GetOpenedWindow<ScrollRewardsSolidWindow>()->FindNode("closeButton")->Find<Button>()->Click();
    Run(2s);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "1/10");

    Tap(*bar.FindNode("2/buyButton")); // nothing is missing now
    EXPECT_EQ(TextOf(*popup(), "title"), "Battergy");
    EXPECT_EQ(TextOf(*popup(), "currency/amount"), "1");
    EXPECT_TRUE(TextOf(*popup(), "description").ends_with("every 60 minutes, until you have 10."));
    EXPECT_FALSE(popup()->FindNode("redirectButton")->IsActive());
    SavePicture("refill");
}

TEST_F(HubWidgetsTest, PlayerPanelShowsTheProgressUnlessARewardWaits) {
    TrophyRoadData& road = player.TrophyRoad();
    road.SetTutorialProgress(*backend.config, 1250, 2);
    player.Tutorial().mainTutorialPhase = MainTutorialPhase::Tutorial_Phase_7;
    auto& panel = Build<UIPlayerProgressionComponent>(canvas, "player");
    const Image& bar = *panel.FindNode("progressbarImage")->Find<Image>();
    const Node& claim = *panel.FindNode("readyToClaimHolder");
    const Node& progress = *panel.FindNode("trophyRoadButton");
    EXPECT_EQ(panel.DisplayName(), "Ada");
    EXPECT_EQ(TextOf(panel, "levelText"), "3");
    EXPECT_EQ(TextOf(panel, "progressbarValueText"), "250/1,000");
    EXPECT_FLOAT_EQ(bar.fillAmount, 0.25f);
    EXPECT_FALSE(claim.IsActive());

    road.AddPlayerExperience(player, 2000, {});
    EXPECT_TRUE(claim.IsActive());
    EXPECT_EQ(progress.group.alpha, 0) << "a pressed button would uncover it";
    EXPECT_FLOAT_EQ(bar.fillAmount, 0.25f);
    road.RegisterConsumedItem(4);
    player.Publish(TrophyRoadRewardConsumedMessage{});
    EXPECT_FALSE(claim.IsActive());
    EXPECT_EQ(progress.group.alpha, 1);
    EXPECT_FLOAT_EQ(bar.fillAmount, 1); // this is the last level
}

TEST_F(HubWidgetsTest, SpeedButtonSavesTheChoiceAndResetsTheClock) {
    player.Gameplay().speedUp = 7; // saved when other speeds were possible
    auto& speed = Build<UISpeedUpTimeComponent>(canvas, "speed");
    const Node& button = *speed.FindNode("speedButton");
    EXPECT_FLOAT_EQ(engine.loop.clocks.timeScale, 1.1f);
    Tap(button);
    EXPECT_FLOAT_EQ(engine.loop.clocks.timeScale, 1.85f);
    EXPECT_FLOAT_EQ(player.Gameplay().speedUp, 1.85f);
    speed.SetActive(false);
    EXPECT_FLOAT_EQ(engine.loop.clocks.timeScale, 1);
    speed.SetActive(true);
    Tap(button);
    EXPECT_FLOAT_EQ(engine.loop.clocks.timeScale, 1.1f);
}

TEST_F(HubWidgetsTest, CoinsFlyOneByOneAndDisappear) {
    const Task<> burst =
        services->currencies.PlayCollectionAnimationAsync(CurrenciesType::Vettle, {-500, 0}, {0, 400}, 500ms, 3);
    const auto& collector = *engine.stage.FindFirst<CurrencyCollector>();
    Run(150ms);
    EXPECT_TRUE(collector.Child(1).IsActive());
    EXPECT_FALSE(collector.Child(2).IsActive());
    Run(450ms);
    EXPECT_EQ(Vector2(collector.Child(0).Position()), Vector2(0, 400));
    EXPECT_FALSE(burst.IsDone());
    Run(150ms);
    EXPECT_TRUE(burst.IsDone());

    CancelSource source;
    const Task<> cancelled = services->currencies.PlayCollectionAnimationAsync(CurrenciesType::Vettle, {}, {0, 400},
                                                                               500ms, 3, source.Token());
    source.Cancel();
    Frame();
    EXPECT_THROW(cancelled.Result(), Cancelled);
    EXPECT_FALSE(engine.stage.FindFirst<CurrencyCollector>());
    EXPECT_THROW(services->currencies.PlayCollectionAnimationAsync(CurrenciesType::CopperKey, {}, {}, 1s, 1),
                 std::invalid_argument);
}

TEST_F(HubWidgetsTest, ShowsTheLastLevelToAPlayerBeyondIt) {
    player.TrophyRoad().playerLevel = 9;
    const CapturedLog log;
    auto& panel = Build<UIPlayerProgressionComponent>(canvas, "player");
    EXPECT_EQ(TextOf(panel, "progressbarValueText"), "");
    EXPECT_EQ(TextOf(panel, "levelText"), "4");
    EXPECT_FLOAT_EQ(panel.FindNode("progressbarImage")->Find<Image>()->fillAmount, 1);
    EXPECT_EQ(TextOf(Build<UIPlayerProfileComponent>(canvas, "profile"), "levelText"), "4");
    EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(HubWidgetsTest, Picture) {
    Give(CurrenciesType::Vettle, 24'310);
    Give(CurrenciesType::Vuvo, 385);
    Give(CurrenciesType::Battergy, 8);
    player.TrophyRoad().SetTutorialProgress(*backend.config, 1650, 2);
    Build<UICurrencyComponent>(canvas, "currencyComponent");
    auto& panel = Build<UIPlayerProgressionComponent>(canvas, "player");
    panel.SetLocalPosition({-720, 464});
    auto& speed = Build<UISpeedUpTimeComponent>(canvas, "speed");
    speed.SetLocalPosition({-870, 340});
    auto& profile = Build<UIPlayerProfileComponent>(canvas, "profile");
    profile.SetLocalPosition({-750, 220});
    player.TrophyRoad().SetTutorialProgress(*backend.config, 1650, 0);
    auto& reward = Build<UIPlayerProgressionComponent>(canvas, "reward");
    reward.SetLocalPosition({-720, 80});
    services->currencies.PlayCollectionAnimationAsync(CurrenciesType::Vuvo, {-500, -300}, {500, 0}, 800ms, 8);
    Run(500ms);
    ExpectAllVisible("hub-widgets");
}

} // namespace
} // namespace vettle

#include "Architecture/Currencies/CurrencyCollector.h"
#include "Architecture/Timers/TimeScaleService.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Widgets/PlayerPanel.h"
#include "UI/Widgets/UICurrencyComponent.h"
#include "UI/Widgets/UISpeedUpTimeComponent.h"

namespace vettle {
namespace {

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

    void Give(CurrenciesType type, int amount) { services->currencies.TryAdd(type, amount, ItemType::Reward); }
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }
};

TEST_F(HubWidgetsTest, TheBarFollowsEachBalance) {
    Give(CurrenciesType::Vettle, 24'310);
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    EXPECT_EQ(TextOf(bar, "0/valueText"), "24,310");
    EXPECT_EQ(TextOf(bar, "2/valueText"), "0/10");
    Give(CurrenciesType::Battergy, 8);
    Give(CurrenciesType::Vettle, 1'500'000);
    EXPECT_EQ(TextOf(bar, "0/valueText"), "1,524M");
    EXPECT_EQ(TextOf(bar, "2/valueText"), "8/10");

    bar.UpdateText(CurrenciesType::Battergy, 3, true);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "5/10");
    Run(1s);
    EXPECT_EQ(TextOf(bar, "2/valueText"), "8/10");
    EXPECT_EQ(bar.GetImage(CurrenciesType::Battergy)->scale->x, 1);

    const CapturedLog log; // there is no shop here
    std::vector<CurrenciesType> clicked;
    bar.onCurrencyBuyClicked.Add([&](CurrenciesType type) { clicked.push_back(type); });
    Tap(*bar.FindNode("1/buyButton"));
    EXPECT_EQ(clicked, std::vector{CurrenciesType::Vuvo});

    bar.Hide(200ms);
    Run(300ms);
    Tap(*bar.FindNode("1/buyButton")); // out of the screen
    EXPECT_EQ(clicked.size(), 1u);
}

TEST_F(HubWidgetsTest, ThePanelShowsTheWayToTheNextLevelUnlessARewardWaits) {
    TrophyRoadData& road = player.TrophyRoad();
    road.SetTutorialProgress(*backend.config, 1250, 2);
    AddTemplate<View>(engine.catalogue, "TrophyRoadWindow"); // without it no reward could be claimed
    auto& panel = Build<UIPlayerProgressionComponent>(canvas, "player");
    const Image& bar = *panel.FindNode("progressbarImage")->Find<Image>();
    const Node& claim = *panel.FindNode("readyToClaimHolder");
    EXPECT_EQ(panel.DisplayName(), "Ada");
    EXPECT_EQ(TextOf(panel, "levelText"), "3");
    EXPECT_EQ(TextOf(panel, "progressbarValueText"), "1,250/2,000");
    EXPECT_FLOAT_EQ(bar.fillAmount, 0.25f);
    EXPECT_FALSE(claim.IsActive());

    road.AddPlayerExperience(player, 2000, {});
    EXPECT_TRUE(claim.IsActive());
    EXPECT_FLOAT_EQ(bar.fillAmount, 0.25f);
    road.RegisterConsumedItem(4);
    player.Publish(TrophyRoadRewardConsumedMessage{});
    EXPECT_FALSE(claim.IsActive());
    EXPECT_FLOAT_EQ(bar.fillAmount, 1); // there is no further level
}

TEST_F(HubWidgetsTest, TheSpeedIsThePlayersChoiceAndEndsWithTheBattle) {
    player.Gameplay().speedUp = 7; // of a time with other speeds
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

TEST_F(HubWidgetsTest, CoinsFlyOneAfterAnotherAndLeave) {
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

TEST_F(HubWidgetsTest, ALevelThatTheTableHasLostLeavesThePanelStanding) {
    player.TrophyRoad().playerLevel = 9;
    const CapturedLog log;
    auto& panel = Build<UIPlayerProgressionComponent>(canvas, "player");
    EXPECT_EQ(panel.DisplayName(), "Ada");
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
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
    auto& price = Build<CurrencyCompactInfoUI>(canvas, "price");
    price.Initialize(1200, "didivar", CurrenciesType::Didivar);
    services->currencies.PlayCollectionAnimationAsync(CurrenciesType::Vuvo, {-500, -300}, {500, 0}, 800ms, 8);
    Run(500ms);
    Keep("hub-widgets");
}

} // namespace
} // namespace vettle

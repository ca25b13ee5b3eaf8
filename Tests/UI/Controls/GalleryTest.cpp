// Draws the widgets and saves the pictures in build/Pictures. Look at them after a change.
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Services/Map/MapService.h"
#include "Services/Player/KeyRegisterService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Controls/DynamicLabelHandler.h"
#include "UI/Controls/FrameChangerComponent.h"
#include "UI/Controls/HyperlinkText.h"
#include "UI/Controls/OverlayDimmer.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Controls/UIPages.h"
#include "UI/Items/LevelWidgets.h"
#include "UI/Items/ModuleFilterBar.h"
#include "UI/Items/PlayerPanel.h"
#include "UI/Items/TaskView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UISpeedUpTimeComponent.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {
namespace {

struct GalleryTest : TestScreen {
    GalleryTest()
        : TestScreen([](SharedGameConfig& config) {
              ModuleSharedData head;
              head.templateId = "head_ember";
              head.type = ModuleType::Head;
              head.rarity = Rarity::Rare;
              head.element = ElementType::Fire;
              config.modulesConfig.Add(head);
          }) {}
};

TEST_F(GalleryTest, Controls) {
    for (const bool isOn : {false, true}) {
        const float x = isOn ? 330 : 140;
        auto& button = Show<TwoStatesButton>({x, 90});
        button.text = isOn ? "Active" : "Passive";
        button.SetSize({170, 84});
        button.SetSubViewsState(isOn);
    }
    auto& filter = Show<ModuleFilterBar>({1420, 90});
    filter.SetFilter(ModuleType::Torso);
    filter.SetSelectedAmounts({{ModuleType::Head, 3}, {ModuleType::Legs, 12}});

    auto& pages = Show<UIPages>({460, 830});
    for (const char* text : {"First page", "Second page", "Third page"}) {
        auto& page = Build<Image>(pages.PagesPlace(), text);
        page.SetBox("panel");
        page.SetSize({740, 330});
        Build<Label>(page, "title").text = text;
    }
    pages.Initialize(1);
    pages.OnNextPageButton();

    player.ProfileFrames().selectedFrame = ProfileFrameType::BetaPlayerFrame;
    Show<FrameChangerComponent>({1000, 720});
    player.ProfileFrames().selectedFrame = ProfileFrameType::DefaultFrame;
    Show<FrameChangerComponent>({1200, 720});
    auto& dot = Show<DynamicLabelHandler>({1265, 655}, "newFrames");
    dot.UpdateText("2");
    services->keys.SetIsOn("newFrames", true);
    auto& link = Show<PrivacyPolicyHyperlinkHandler>({1600, 600});
    link.text = "Read our <link=https://vettle.example/privacy><color=#5AA9E6>privacy policy</color></link>";
    link.SetSize({560, 50});
    Run(400ms);
    ExpectAllVisible("controls");
}

TEST_F(GalleryTest, OverlayDarkensThePicturesBelowIt) {
    auto& picture = Show<Image>({960, 540});
    picture.color = Color(1, 0.5f, 0, 1);
    auto& overlay = Show<Image>({960, 540});
    overlay.SetActive(false);
    overlay.Attach<OverlayDimmer>(std::vector<Image*>{&picture}, Color(0.5f, 0.5f, 0.5f, 1));
    for (int time = 0; time < 2; ++time) {
        overlay.SetActive(true);
        EXPECT_EQ(picture.color, Color(0.5f, 0.25f, 0, 1));
        overlay.SetActive(false);
        EXPECT_EQ(picture.color, Color(1, 0.5f, 0, 1));
    }
}

// Checks that animations, timers and touches survive the destruction of their nodes.
TEST_F(GalleryTest, SurvivesRandomTouchesWhileWidgetsAreDestroyed) {
    constexpr std::array<MakeWidget, 7> kMakers{
        [](Node& canvas) -> Node& { return Build<UICurrencyComponent>(canvas, "bar"); },
        [](Node& canvas) -> Node& { return Build<UIPages>(canvas, "pages"); },
        [](Node& canvas) -> Node& { return Build<ModuleFilterBar>(canvas, "filter"); },
        [](Node& canvas) -> Node& { return Build<FrameChangerComponent>(canvas, "frame"); },
        [](Node& canvas) -> Node& { return Build<UIPlayerProgressionComponent>(canvas, "player"); },
        [](Node& canvas) -> Node& { return Build<UISpeedUpTimeComponent>(canvas, "speed"); },
        [](Node& canvas) -> Node& {
            (void)Services().currencies.TryAdd(CurrenciesType::Vettle, 10, ItemType::Reward);
            Services().currencies.PlayCollectionAnimationAsync(CurrenciesType::Vettle, {}, {0, 400}, 300ms, 5);
            auto& bar = Build<UICurrencyComponent>(canvas, "bar");
            bar.UpdateText(CurrenciesType::Vettle, 10, true);
            return bar;
        },
    };
    ExpectToSurviveRandomTouches(kMakers);
}

TEST_F(GalleryTest, Rows) {
    const TasksAndModifiersStaticData data = ReadGameData()->Get<TasksAndModifiersStaticData>();
    const auto showTask = [&](float y, TaskType type, std::vector<TaskModifierValue> modifiers, int progress) {
        Poly<TaskConfigBase> config = RuleOf(type).make();
        for (const TaskModifierValue& modifier : modifiers) config->SetModifier(modifier);
        TaskModelBase task(config, 500);
        task.progress = progress;
        auto& row = Show<TaskView>({560, y});
        row.Construct(data);
        row.RefreshView(task);
    };
    showTask(110, TaskType::WinNBattles, {{TaskModifierKind::GameMode, static_cast<int>(GameMode::Tournament)}}, 120);
    showTask(250, TaskType::DealNDamageByElement, {{TaskModifierKind::ElementType, 1}}, 320);
    showTask(390, TaskType::KillNEnemies, {}, 500);

    auto& milestone = Show<LevelProgressMilestoneElement>({1200, 140});
    milestone.Initialize("treasure-chest brass", "10", 10);
    auto& reached = Show<LevelProgressMilestoneElement>({1360, 140});
    reached.Initialize("treasure-chest brass", "20", 20);
    Play(reached.AnimateCompletion());
    const List<Poly<PlayerReward>> rewards{CurrencyReward(CurrenciesType::Vettle, 250), ModuleReward("head"),
                                           BlueprintReward("head", 12), PlayerExperienceReward(60)};
    for (int i = 0; i < rewards.Size(); ++i)
        Show<RewardItemView>({200 + 240 * static_cast<float>(i), 700}).Show(rewards[i]);
    Run(1s);
    ExpectAllVisible("rows");
}

// The states of a blueprint's cell, such as new, selected or claimed.
TEST_F(GalleryTest, StatesOfACell) {
    auto& panel = Show<Image>({960, 540});
    panel.SetBox("tooltip");
    panel.SetSize({1400, 760});
    using Change = void (*)(RewardItemView& cell);
    constexpr std::array<std::pair<const char*, Change>, 10> kStates{{
        {"plain", [](RewardItemView&) {}},
        {"new", [](RewardItemView& cell) { cell.UpdateIsNewLabel(); }},
        {"lining", [](RewardItemView& cell) { cell.SetLiningState(true); }},
        {"glow", [](RewardItemView& cell) { cell.SetGlowState(GlowState::LightBlue); }},
        {"green glow", [](RewardItemView& cell) { cell.SetGlowState(GlowState::Green); }},
        {"selected", [](RewardItemView& cell) { cell.SetSelectedState(true); }},
        {"3 selected",
         [](RewardItemView& cell) {
             cell.SetSelectedState(true);
             cell.SetSelectedAmount(3);
             cell.SetLiningState(true);
             cell.SetGlowState(GlowState::LightBlue);
         }},
        {"ready to claim", [](RewardItemView& cell) { cell.SetClaimedState(RewardClaimState::ReadyToClaim); }},
        {"claimed", [](RewardItemView& cell) { cell.SetClaimedState(RewardClaimState::Claimed); }},
        {"let go",
         [](RewardItemView& cell) {
             for (const bool isChosen : {true, false}) {
                 cell.SetSelectedState(isChosen);
                 cell.SetSelectedAmount(isChosen ? 3 : 0);
                 cell.SetLiningState(isChosen);
                 cell.SetGlowState(isChosen ? GlowState::Green : GlowState::None);
             }
         }},
    }};
    for (std::size_t i = 0; i < kStates.size(); ++i) {
        const Vector2 place{440 + 260 * static_cast<float>(i % 5), 350 + 360 * static_cast<float>(i / 5)};
        auto& cell = Show<RewardItemView>(place, kStates[i].first);
        cell.Show(BlueprintReward("head_ember", 1500));
        kStates[i].second(cell);
        Show<Label>({place.x, place.y + 150}).text = kStates[i].first;
    }
    const auto amountOf = [&](const char* cell) {
        return canvas.FindNode(cell)->FindNode("amount")->Find<Label>()->text.Get();
    };
    EXPECT_EQ(amountOf("3 selected"), "3/1,500");
    EXPECT_EQ(amountOf("let go"), "×1,500");
    Run(400ms);
    SavePicture("cell-states");
}

} // namespace
} // namespace vettle

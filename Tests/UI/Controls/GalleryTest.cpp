// Lays out the widgets in pictures, kept in build/Pictures: open them after a change.
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Services/Map/MapService.h"
#include "Services/Player/KeyRegisterService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Controls/CountingText.h"
#include "UI/Controls/DynamicLabelHandler.h"
#include "UI/Controls/FrameChangerComponent.h"
#include "UI/Controls/GridHeightScaler.h"
#include "UI/Controls/HyperlinkText.h"
#include "UI/Controls/OverlayDimmer.h"
#include "UI/Controls/ProgressBars.h"
#include "UI/Controls/StatsChangeAnimation.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Controls/UIButton.h"
#include "UI/Controls/UIDropdown.h"
#include "UI/Controls/UIInputRange.h"
#include "UI/Controls/UIPages.h"
#include "UI/Controls/UIToggleObject.h"
#include "UI/Items/LevelWidgets.h"
#include "UI/Items/ModuleFilterBar.h"
#include "UI/Items/PlayerPanel.h"
#include "UI/Items/TaskView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UISpeedUpTimeComponent.h"
#include "UI/PopUps/ScenePopups.h"
#include "UI/PopUps/UIPopup.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/UIRewardItem.h"
#include "UI/Robots/AbilityLabels.h"
#include "UI/Robots/UIRobotAttributeComponent.h"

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

    // Places count from the upper left corner to the widget's middle.
    template <class Widget> Widget& Show(Vector2 place, std::string name = "widget") {
        auto& widget = Build<Widget>(canvas, std::move(name));
        widget.SetLocalPosition({place.x - 960, 540 - place.y});
        return widget;
    }
};

TEST_F(GalleryTest, Controls) {
    for (const bool isOn : {false, true}) {
        const float x = isOn ? 330 : 140;
        auto& button = Show<TwoStatesButton>({x, 90});
        button.text = isOn ? "Active" : "Passive";
        button.SetSize({170, 84});
        button.SetSubViewsState(isOn);
    }
    auto& number = Show<UICurrencyIndicator>({1560, 340});
    number.Initialize(services->currencies.GetCurrency(CurrenciesType::Vuvo), 1250, "+");
    for (int i = 0; i < 4; ++i) {
        auto& tab = Show<IndicatorButtonUI>({560.0f + 110 * static_cast<float>(i), 90});
        tab.sprite = std::array{"home", "sword-cross", "store", "trophy"}[static_cast<std::size_t>(i)];
        tab.text = "";
        tab.SetSize({96, 84});
        tab.Initialize(i);
    }
    auto& filter = Show<ModuleFilterBar>({1420, 90});
    filter.SetFilter(ModuleType::Torso);
    filter.SetSelectedAmounts({{ModuleType::Head, 3}, {ModuleType::Legs, 12}});

    Show<UIInputRange>({420, 260}).Setup(1, 10);
    auto& range = Show<UIInputRange>({1340, 260});
    range.Setup(0, 250);
    range.SetValue(100);

    auto& bar = Show<UISimpleProgressBar>({240, 420});
    bar.UpdateProgressBar(35, 100);
    auto& better = Show<UISimpleProgressBar>({640, 420});
    better.UpdateProgressBar(35, 100);
    better.UpdatePreviewProgressBar(60);
    auto& worse = Show<UISimpleProgressBar>({1040, 420});
    worse.UpdateProgressBar(60, 100);
    worse.UpdatePreviewProgressBar(35);
    auto& segments = Show<UIProgressbar>({280, 530});
    segments.UpdateProgressBar(35, 100);
    auto& gain = Show<UIProgressbar>({780, 530});
    gain.UpdateProgressBar(35, 100);
    gain.UpdatePreviewProgressBar(60);
    auto& loss = Show<UIProgressbar>({1280, 530});
    loss.UpdateProgressBar(66, 100);
    loss.UpdatePreviewProgressBar(34);

    Show<ParameterUI>({1560, 430}).SetValue(0);
    auto& counting = Show<ParameterUI>({1770, 430});
    counting.SetValue(100);
    counting.SetValue(250, true);
    counting.PlayAnimation();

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
    auto& menu = Show<UIToggleObject>({1000, 900});
    Tap(*menu.FindNode("button"));
    for (const float x : {1360.0f, 1700.0f}) {
        auto& dropdown = Show<UIDropdown>({x, 980});
        dropdown.SetSize({300, 84});
        dropdown.InitializeDropdown({"Common", "Rare", "Legendary"});
        if (x > 1500) dropdown.Open();
    }
    Run(400ms);
    ExpectAllSeen("controls");
}

TEST_F(GalleryTest, Changes) {
    auto& better = Show<StatsChangeAnimation>({300, 400});
    better.Play({.attack = 10, .health = 100}, {.attack = 12, .health = 140, .critRate = 3}, true);
    auto& worse = Show<StatsChangeAnimation>({900, 400});
    worse.Play({.attack = 12, .health = 140}, {.attack = 10, .health = 100}, true);
    Run(1000ms);
    auto& attribute = Show<UIRobotAttributeComponent>({300, 800});
    attribute.UpdateValue(2.5f, 10);
    EXPECT_EQ(*attribute.FindNode("value")->Find<Label>()->text, "2");
    attribute.PreviewValue(7.5f);
    auto& ability = Show<UIAbilityInfoContainer>({900, 800});
    ability.UpdateIcon("fire");
    ability.UpdateText("Über 7");
    EXPECT_EQ(ability.FindNode("nameText")->Size().x, 120);
    Show<UIAbilityParameters>({1400, 800});
    auto& sign = Show<ModuleEquipSignAnimation>({1500, 300});
    auto& flash = Show<ModuleStatUpgradeAnimation>({1500, 500});
    flash.SetSize({300, 100});
    Frame();
    flash.Play();
    Run(600ms);
    EXPECT_TRUE(sign.IsActive());
    Keep("changes");
}

TEST_F(GalleryTest, WhatGotBetterMoves) {
    for (const bool isRising : {true, false}) {
        auto& arrows = Show<ArrowsUpgradeAnimation>({isRising ? 400.0f : 900.0f, 400});
        arrows.SetSize({320, 200});
        arrows.PlayAnimation(2s, isRising);
    }
    auto& flash = Show<ParameterUpgradeAnimation>({1400, 400});
    flash.SetSize({200, 200});
    flash.PlayAnimation();
    auto& button = Show<Button>({500, 800});
    button.text = "A button arrives";
    button.SetSize({360, 110});
    auto& arrival = button.Attach<WorkshopUIElementAnimation>(1.4f, 1s);
    arrival.Show();
    Run(500ms);
    EXPECT_NEAR(button.scale->x, 1.4f, 0.05f);
    Keep("better");
    Run(1s);
    EXPECT_EQ(button.scale->x, 1);
    EXPECT_EQ(button.group.alpha, 1);
    arrival.Hide();
    Run(2s);
    EXPECT_EQ(button.group.alpha, 0);
}

TEST_F(GalleryTest, WhatShrinksAndSlidesIn) {
    auto& frame = Show<Image>({500, 400});
    frame.SetBox("panel");
    frame.SetSize({460, 300});
    auto& grid = Build<Image>(frame, "grid");
    auto& rows = grid.Attach<LayoutGroup>(Arrange::Grid);
    rows.cell = Vector2{180, 240};
    rows.columns = 2;
    grid.SetSize({400, 300});
    for (int i = 0; i < 4; ++i) Build<Image>(grid, "cell").SetBox("plank");
    grid.Attach<GridHeightScaler>(frame, 2);
    Frame();
    EXPECT_FLOAT_EQ(grid.scale->y, 300.0f / (2 * 240 + 2 * rows.padding->y + rows.spacing->y));

    auto& bar = Show<UICurrencyDisplayComponent>({1300, 100}, "bar");
    auto& coins = Build<UICurrencyIndicator>(bar, "coins");
    coins.Initialize(services->currencies.GetCurrency(CurrenciesType::Vettle), 250, "+");
    services->currencies.ToggleCurrencyOverlay(true);
    Run(1s);
    EXPECT_EQ(bar.LocalPosition().y, -80);
    Show<LevelInfoComponent>({1300, 800}).Construct(services->map, services->map.GetMapStaticData());
    Keep("fitting");
}

// It is not to be seen before it is told to come, and then its effects come with it.
TEST_F(GalleryTest, RewardsArrive) {
    auto& plain = Show<UIRewardItem>({500, 500});
    auto& shining = Show<UIRewardItem>({1300, 500});
    AddTemplate<ParticleEffect>(engine.catalogue, "Effect/Appear");
    LootBoxVFXStaticData effects;
    effects.vfxAppearTemplate = "Effect/Appear";
    shining.Initialize(effects);
    for (UIRewardItem* const item : {&plain, &shining}) {
        item->UpdateIcon("key");
        item->UpdateValueText("3");
        EXPECT_EQ(item->FindNode("containerHolder")->scale->x, 0);
        item->PlayAppearAnimation(300ms);
    }
    Run(150ms);
    Keep("rewards-arrive");
    Run(500ms);
    EXPECT_FLOAT_EQ(plain.FindNode("containerHolder")->scale->x, 1.4f);
    ASSERT_GT(shining.ChildCount(), plain.ChildCount());
    shining.HideVFX();
    EXPECT_FALSE(shining.Child(shining.ChildCount() - 1).IsActive());
}

// Pop-ups that lie in a window's layout until a button, a lesson or code shows them. Like the buttons and panels below
// they wait for screens that want them.
TEST_F(GalleryTest, PopupsOfAWindow) {
    engine.stage.layouts.Set("OpenPopupButton", R"({ "": { "popup": "notice", "text": "Open it" } })");
    std::vector<View*> windows; // three of them to the picture
    for (const Vector2 place : {Vector2{480, 270}, Vector2{1440, 270}, Vector2{960, 810}}) {
        windows.push_back(&Show<View>(place));
        windows.back()->SetSize({1920, 1080});
        windows.back()->scale = Vector3(0.49f, 0.49f, 1);
        windows.back()->clipsChildren = true;
    }
    const auto make = [&]<class Popup>(std::type_identity<Popup>, std::size_t window, const char* name) -> Popup& {
        auto& popup = Build<Popup>(*windows[window], name);
        popup.Stretch();
        return popup;
    };
    auto& question = make(std::type_identity<UIConfirmationPopup>(), 0, "question");
    question.FindNode("question")->Find<Label>()->text = "Take all of them apart?";
    question.ShowPopup();
    auto& notice = make(std::type_identity<MarketErrorPopup>(), 1, "notice");
    notice.FindNode("description")->Find<Label>()->text = "The market is closed today.";
    auto& button = Build<OpenPopupButton>(*windows[1], "openButton");
    button.SetSize({360, 110});
    button.SetLocalPosition({0, -420});
    make(std::type_identity<BoostPopUp>(), 2, "boost").ShowWithTime(125s);
    Frame();
    Tap(button);
    Run(1s);
    EXPECT_TRUE(notice.IsActive());
    Keep("popups-of-a-window");
}

TEST_F(GalleryTest, SelectedButtonsAndPanelsBesideThem) {
    engine.stage.layouts.Set("UIButton", R"({ "": { "size": [240, 90], "selectedBox": "primary" } })");
    std::array<UIButton*, 3> buttons{};
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons.at(i) = &Show<UIButton>({300 + 660 * static_cast<float>(i), 300 + 240 * static_cast<float>(i)});
        buttons.at(i)->text = i == 1 ? "Selected" : "Another";
        buttons.at(i)->Select();
        auto& panel = Build<UIPopup>(canvas, "panel");
        panel.ignoresLayout = true;
        panel.SetSize({480, 160});
        auto& text = Build<Label>(panel, "text");
        text.Stretch({20, 20}, {20, 20});
        text.text = i == 2 ? "No room on its right" : "A panel beside its button";
        panel.Show(*buttons.at(i), UIPopup::Side::Right);
    }
    Run(600ms);
    for (UIButton* const other : {buttons[0], buttons[2]}) other->Deselect();
    Run(600ms);
    EXPECT_EQ(buttons[0]->scale->x, 1);
    EXPECT_EQ(buttons[0]->box, buttons[2]->box);
    EXPECT_NE(buttons[0]->box, buttons[1]->box);
    Keep("selected-buttons");
}

TEST_F(GalleryTest, WhatAnOverlayCoversIsDarkerAsLongAsItIsThere) {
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

// Motions, timers and fingers meet nodes that have just gone.
TEST_F(GalleryTest, RandomFingersWhileWidgetsComeAndGo) {
    CapturedLog log;
    using Make = Node& (*)(Node& canvas);
    constexpr std::array<Make, 13> kMakers{
        [](Node& canvas) -> Node& {
            auto& dropdown = Build<UIDropdown>(canvas, "dropdown");
            dropdown.InitializeDropdown({"One", "Two"});
            return dropdown;
        },
        [](Node& canvas) -> Node& { return Build<UICurrencyComponent>(canvas, "bar"); },
        [](Node& canvas) -> Node& { return Build<UIPages>(canvas, "pages"); },
        [](Node& canvas) -> Node& { return Build<UIToggleObject>(canvas, "menu"); },
        [](Node& canvas) -> Node& { return Build<ModuleFilterBar>(canvas, "filter"); },
        [](Node& canvas) -> Node& { return Build<FrameChangerComponent>(canvas, "frame"); },
        [](Node& canvas) -> Node& { return Build<ModuleEquipSignAnimation>(canvas, "sign"); },
        [](Node& canvas) -> Node& { return Build<UIPlayerProgressionComponent>(canvas, "player"); },
        [](Node& canvas) -> Node& { return Build<UISpeedUpTimeComponent>(canvas, "speed"); },
        [](Node& canvas) -> Node& {
            auto& range = Build<UIInputRange>(canvas, "range");
            range.Setup(1, 10);
            return range;
        },
        [](Node& canvas) -> Node& {
            auto& change = Build<StatsChangeAnimation>(canvas, "change");
            change.Play({}, {.attack = 5, .health = 3}, true);
            return change;
        },
        [](Node& canvas) -> Node& {
            auto& value = Build<ParameterUI>(canvas, "value");
            value.SetValue(500, true);
            value.PlayAnimation();
            return value;
        },
        [](Node& canvas) -> Node& {
            std::ignore = Services().currencies.TryAdd(CurrenciesType::Vettle, 10, ItemType::Reward);
            Services().currencies.PlayCollectionAnimationAsync(CurrenciesType::Vettle, {}, {0, 400}, 300ms, 5);
            auto& bar = Build<UICurrencyComponent>(canvas, "bar");
            bar.UpdateText(CurrenciesType::Vettle, 10, true);
            return bar;
        },
    };
    Random random(7);
    std::vector<Handle<Node>> widgets;
    for (int step = 0; step < 3000; ++step) {
        if (random.Range(0, 10) == 0) {
            Node& widget = kMakers.at(static_cast<std::size_t>(random.Range(0, int(kMakers.size()))))(canvas);
            widget.SetLocalPosition({random.Range(-800.0f, 800.0f), random.Range(-400.0f, 400.0f)});
            widgets.emplace_back(widget);
        }
        if (widgets.size() > 8 || (!widgets.empty() && random.Range(0, 40) == 0)) {
            const auto gone = widgets.begin() + random.Range(0, static_cast<int>(widgets.size()));
            if (*gone) random.Range(0, 2) ? (*gone)->Destroy() : (*gone)->DestroyAtOnce();
            widgets.erase(gone);
        }
        const Vector2 finger{random.Range(0.0f, 1920.0f), random.Range(0.0f, 1080.0f)};
        const int action = random.Range(0, 3);
        if (action == 0) engine.input.Press(finger);
        if (action == 1) engine.input.MoveTo(finger);
        if (action == 2) engine.input.Release(finger);
        Frame();
    }
    ExpectNoExceptions(log);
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
    ExpectAllSeen("rows");
}

// A blueprint is looked at, chosen, promised and got; its cell tells which.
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
    Keep("cell-states");
}

} // namespace
} // namespace vettle

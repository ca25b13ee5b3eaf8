// Saves pictures of the widgets in build/Pictures. Look at them after a change.
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Reserve/UI/AbilityLabels.h"
#include "Reserve/UI/ButtonGroup.h"
#include "Reserve/UI/CurrencyWidgets.h"
#include "Reserve/UI/GridHeightScaler.h"
#include "Reserve/UI/LevelInfoComponent.h"
#include "Reserve/UI/ParameterUI.h"
#include "Reserve/UI/ProgressBars.h"
#include "Reserve/UI/ScenePopups.h"
#include "Reserve/UI/StatsChangeAnimation.h"
#include "Reserve/UI/UIButton.h"
#include "Reserve/UI/UIDropdown.h"
#include "Reserve/UI/UIInputRange.h"
#include "Reserve/UI/UIPopup.h"
#include "Reserve/UI/UIRewardItem.h"
#include "Reserve/UI/UIRobotAttributeComponent.h"
#include "Reserve/UI/UIToggleObject.h"
#include "Services/Map/MapService.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

using ReserveGalleryTest = TestScreen;

TEST_F(ReserveGalleryTest, Controls) {
    auto& number = Show<UICurrencyIndicator>({1260, 90});
    number.Initialize(services->currencies.GetCurrency(CurrenciesType::Vuvo), 1250, "+");
    for (int i = 0; i < 4; ++i) {
        auto& tab = Show<IndicatorButtonUI>({560.0f + 110 * static_cast<float>(i), 90});
        tab.sprite = std::array{"home", "sword-cross", "store", "trophy"}[static_cast<std::size_t>(i)];
        tab.text = "";
        tab.SetSize({96, 84});
        tab.Initialize(i);
    }
    Show<CurrencyCompactInfoUI>({1560, 90}).Initialize(1200, "didivar", CurrenciesType::Didivar);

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

    auto& menu = Show<UIToggleObject>({1000, 900});
    Tap(*menu.FindNode("button"));
    for (const float x : {1360.0f, 1700.0f}) {
        auto& dropdown = Show<UIDropdown>({x, 980});
        dropdown.SetSize({300, 84});
        dropdown.InitializeDropdown({"Common", "Rare", "Legendary"});
        if (x > 1500) dropdown.Open();
    }
    Run(400ms);
    ExpectAllVisible("reserve-controls");
}

TEST_F(ReserveGalleryTest, ChangedValues) {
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
    SavePicture("changes");
}

TEST_F(ReserveGalleryTest, UpgradeAnimations) {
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
    SavePicture("better");
    Run(1s);
    EXPECT_EQ(button.scale->x, 1);
    EXPECT_EQ(button.group.alpha, 1);
    arrival.Hide();
    Run(2s);
    EXPECT_EQ(button.group.alpha, 0);
}

TEST_F(ReserveGalleryTest, ScalingGridAndSlidingCurrencyBar) {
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
    SavePicture("fitting");
}

// A reward stays invisible until its animation plays. The effects appear with it.
TEST_F(ReserveGalleryTest, RewardsArrive) {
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
    SavePicture("rewards-arrive");
    Run(500ms);
    EXPECT_FLOAT_EQ(plain.FindNode("containerHolder")->scale->x, 1.4f);
    ASSERT_GT(shining.ChildCount(), plain.ChildCount());
    shining.HideVFX();
    EXPECT_FALSE(shining.Child(shining.ChildCount() - 1).IsActive());
}

// Pop-ups in a window's layout, which a button, a lesson or code can open. No screen uses them yet, nor the buttons and
// panels below.
TEST_F(ReserveGalleryTest, PopupsOfAWindow) {
    engine.stage.layouts.Set("OpenPopupButton", R"({ "": { "popup": "notice", "text": "Open it" } })");
    std::vector<View*> windows; // three in one picture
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
    SavePicture("popups-of-a-window");
}

TEST_F(ReserveGalleryTest, SelectedButtonsAndPanelsBesideThem) {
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
    SavePicture("selected-buttons");
}

TEST_F(ReserveGalleryTest, WidgetsSurviveRandomTouches) {
    constexpr std::array<MakeWidget, 6> kMakers{
        [](Node& canvas) -> Node& {
            auto& dropdown = Build<UIDropdown>(canvas, "dropdown");
            dropdown.InitializeDropdown({"One", "Two"});
            return dropdown;
        },
        [](Node& canvas) -> Node& { return Build<UIToggleObject>(canvas, "menu"); },
        [](Node& canvas) -> Node& { return Build<ModuleEquipSignAnimation>(canvas, "sign"); },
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
    };
    ExpectToSurviveRandomTouches(kMakers);
}

} // namespace
} // namespace vettle

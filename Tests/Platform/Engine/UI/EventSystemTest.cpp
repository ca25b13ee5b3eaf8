#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Dropdown.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/InputField.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Engine/UI/Slider.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

struct EventSystemTest : testing::Test {
    EventSystemTest() { canvas.Attach<Canvas>(); }

    template <class T> T& Add(const char* name, Vector2 place = {}, Vector2 size = {200, 100}) {
        T& node = Build<T>(canvas, name);
        node.SetSize(size);
        node.anchoredPosition = Vector3(place);
        return node;
    }
    void Frame() { engine.Frame(Seconds(0.016)); }
    void Press(Vector2 place) { // relative to the centre of the canvas, in units
        engine.input.Press(place + Vector2{960, 540});
        Frame();
    }
    void MoveTo(Vector2 place) {
        engine.input.MoveTo(place + Vector2{960, 540});
        Frame();
    }
    void Release(Vector2 place) {
        engine.input.Release(place + Vector2{960, 540});
        Frame();
    }
    void Tap(Vector2 place) {
        Press(place);
        Release(place);
    }

    int clicks = 0;
    Engine engine;
    Node& canvas = Build(engine.stage.Root(), "UI");
};

TEST_F(EventSystemTest, ButtonIsClickedOnlyWhileVisibleAndEnabled) {
    auto& button = Add<Button>("button");
    button.OnClick([this] { ++clicks; });
    Tap({50, 20});
    Tap({500, 20}); // beside the button
    EXPECT_EQ(clicks, 1);

    struct Case {
        const char* name;
        std::function<void(bool isOn)> set;
    };
    Image& cover = Add<Image>("cover");
    cover.SetActive(false);
    for (const Case& c : {Case{"not interactable", [&](bool isOn) { button.interactable = !isOn; }},
                          Case{"its group is not", [&](bool isOn) { canvas.group.interactable = !isOn; }},
                          Case{"lets touches through", [&](bool isOn) { canvas.group.blocksTouches = !isOn; }},
                          Case{"covered", [&](bool isOn) { cover.SetActive(isOn); }},
                          Case{"switched off", [&](bool isOn) { engine.events.enabled = !isOn; }}}) {
        SCOPED_TRACE(c.name);
        clicks = 0;
        c.set(true);
        Tap({});
        EXPECT_EQ(clicks, 0);
        c.set(false);
        Tap({});
        EXPECT_EQ(clicks, 1);
    }
}

TEST_F(EventSystemTest, SmallButtonReactsToAThumbThatJustMissesIt) {
    int onCard = 0, onNeighbour = 0;
    Add<Button>("card", {}, {600, 400}).OnClick([&] { ++onCard; });
    Add<Button>("neighbour", {100, 0}, {100, 80}).OnClick([&] { ++onNeighbour; });
    Add<Button>("button", {}, {80, 80}).OnClick([this] { ++clicks; });
    Press({-55, -55});
    Release({-65, -65}); // rolls
    EXPECT_EQ(clicks, 1);
    Tap({-65, 0}); // too far away
    EXPECT_EQ(onCard, 1);
    Tap({55, 0});
    EXPECT_EQ(onNeighbour, 1);
    Add<Image>("cover");
    Tap({0, 48});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, SmallButtonTakesNoTapFromOneThatTouchesIt) {
    engine.screen.Resize({1280, 720}); // rounds the places of the buttons
    auto& upper = Add<Button>("upper", {}, {400, 58});
    auto& lower = Add<Button>("lower", {}, {400, 54});
    upper.OnClick([] {});
    lower.OnClick([] {});
    for (int y = 0; y < 20; ++y) {
        upper.anchoredPosition = Vector3(0, static_cast<float>(y) + 29);
        lower.anchoredPosition = Vector3(0, static_cast<float>(y) - 27);
        Frame();
        for (const Node* node : {&upper, &lower}) {
            const Vector2 middle = engine.screen.ToScreen(*node, node->Rectangle().Centre());
            EXPECT_EQ(engine.events.RayCast(middle).front(), node) << y;
        }
    }
}

TEST_F(EventSystemTest, ButtonThatIsScrolledOutOfSightIsNeverHit) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    Build<Image>(list.Content(), "picture").layoutSize = Vector2{0, 285};
    auto& button = Build<Button>(list.Content(), "button");
    button.layoutSize = Vector2{0, 80};
    button.OnClick([this] { ++clicks; });
    Frame();
    Tap({0, -145}); // the button begins just below the list's edge
    EXPECT_EQ(clicks, 0);
    list.SetNormalizedPosition({0, 0});
    Tap({0, -65});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, AllInputOfASlowFrameCounts) {
    for (const float place : {0.0f, 300.0f}) Add<Button>("button", {0, place}).OnClick([this] { ++clicks; });
    const Vector2 first{960, 540}, second{960, 840};
    for (const Vector2 place : {first, second}) {
        engine.input.MoveTo(place);
        engine.input.Press(place);
        engine.input.Release(place);
    }
    engine.input.MoveTo({});
    Frame();
    EXPECT_EQ(clicks, 0) << "the release comes a frame after the press";
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_EQ(clicks, 2);
}

TEST_F(EventSystemTest, OnlyExceptionsReceiveEventsWhileDisabled) {
    auto& button = Add<Button>("button");
    auto& skip = Add<Button>("skip", {0, 300});
    button.OnClick([this] { clicks += 10; });
    skip.OnClick([this] { ++clicks; });
    engine.events.enabled = false;
    const auto skipping = engine.events.AddException(skip);
    auto asking = engine.events.AddException(Add<Button>("question", {0, -300}));
    asking.reset(); // this exception ends without affecting the other one
    Tap({});
    Tap({0, 300});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, ScrollingCancelsThePressOfAButton) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    for (int i = 0; i < 20; ++i) {
        auto& button = Build<Button>(list.Content(), "button");
        button.layoutSize = Vector2{0, 100};
        button.OnClick([this] { ++clicks; });
    }
    Frame();
    Press({0, 0});
    MoveTo({0, 15}); // a finger is never quite still
    Release({0, 15});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(list.NormalizedPosition().y, 1);
    Press({0, 0});
    Release({0, 40}); // moves and leaves within one frame
    EXPECT_EQ(clicks, 1);
    EXPECT_LT(list.NormalizedPosition().y, 1);
    Press({0, 0});
    for (float y = 0; y <= 100; y += 20) MoveTo({0, y});
    Release({0, 100});
    EXPECT_EQ(clicks, 1);
    const float thrown = list.NormalizedPosition().y;
    EXPECT_LT(thrown, 1);
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_LT(list.NormalizedPosition().y, thrown); // it continues to glide
    list.SetNormalizedPosition({0, 0});
    EXPECT_NEAR(list.Content().anchoredPosition->y, list.Content().Size().y - 300, 0.5f);
}

TEST_F(EventSystemTest, CardSinksWithItsPartsWhileAReleaseWouldClickIt) {
    auto& card = Add<Button>("card");
    card.SetBox("none");
    card.OnClick([this] { ++clicks; });
    Image& part = Build<Image>(card, "part");
    part.SetBox("whole");
    part.Stretch();
    const auto isSunk = [this] { return engine.TakePicture().At(960, 540 - 48) != 0xffffffff; };
    const Vector2 upperEdge{0, 49};
    EXPECT_FALSE(isSunk());
    Press(upperEdge);
    EXPECT_TRUE(isSunk());
    MoveTo({500, 0});
    EXPECT_FALSE(isSunk());
    MoveTo(upperEdge);
    EXPECT_TRUE(isSunk());
    Release(upperEdge);
    EXPECT_FALSE(isSunk());
    EXPECT_EQ(clicks, 1) << "the card is still hit where it was before it sank";
    Press(upperEdge);
    card.interactable = false;
    EXPECT_FALSE(isSunk()) << "a release would not click it any more";
    Release(upperEdge);
    Press(upperEdge);
    EXPECT_FALSE(isSunk());
    Release(upperEdge);
    card.interactable = true;
    card.SetBox("quiet");
    Press(upperEdge);
    EXPECT_TRUE(isSunk()) << "the parts of a button with an edge sink with its box";
}

TEST_F(EventSystemTest, CardSinksWithTheButtonThatFillsIt) {
    auto& card = Add<Image>("card");
    auto& button = Build<Button>(card, "button");
    button.Stretch();
    Image& part = Build<Image>(card, "part");
    part.SetBox("whole");
    part.catchesTouches = false;
    part.Stretch();
    for (const char* const box : {"none", "quiet"}) {
        button.SetBox(box);
        EXPECT_EQ(engine.TakePicture().At(960, 540 - 48), 0xffffffff) << box;
        Press({});
        EXPECT_NE(engine.TakePicture().At(960, 540 - 48), 0xffffffff) << box;
        Release({});
    }
}

TEST_F(EventSystemTest, ListStandsStillUnderAFinger) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    for (int i = 0; i < 90; ++i) {
        auto& button = Build<Button>(list.Content(), "button");
        button.layoutSize = Vector2{0, 100};
        button.OnClick([this] { ++clicks; });
    }
    list.Content().GetLayoutGroup()->padding = Vector2{50, 0};
    Frame();
    const auto passBy = [&](int frames) {
        const float before = list.Content().anchoredPosition->y;
        for (int i = 0; i < frames; ++i) Frame();
        return list.Content().anchoredPosition->y - before;
    };
    const auto drag = [&](int restingFrames) {
        Press({0, -140});
        for (float y = -140; y <= 100; y += 20) MoveTo({0, y});
        passBy(restingFrames);
        Release({0, 100});
    };
    drag(20);
    EXPECT_EQ(passBy(10), 0);
    drag(0);
    EXPECT_GT(passBy(10), 0);
    Press({0, 30}); // on a button
    EXPECT_EQ(passBy(10), 0);
    Release({0, 30});
    drag(0);
    list.Pointer().click.Add([this](const PointerEvent&) { ++clicks; });
    Tap({-190, 30}); // beside the buttons
    EXPECT_EQ(clicks, 0);
}

TEST_F(EventSystemTest, TouchInAnInnerListStopsTheOuterOne) {
    auto& page = Add<ScrollView>("page", {}, {400, 300});
    auto& shelf = Build<ScrollView>(page.Content(), "shelf");
    shelf.layoutSize = Vector2{0, 2000};
    auto& button = Build<Button>(shelf.Content(), "button");
    button.layoutSize = Vector2{0, 2000};
    button.OnClick([this] { ++clicks; });
    Frame();
    for (const auto& [speed, expectedClicks] : {std::pair{1000.0f, 0}, std::pair{200.0f, 1}}) {
        SCOPED_TRACE(speed);
        clicks = 0;
        page.SetVelocity({0, speed});
        Frame();
        const float before = page.Content().anchoredPosition->y;
        Press({});
        for (int i = 0; i < 10; ++i) Frame();
        Release({});
        Frame();
        EXPECT_EQ(page.Content().anchoredPosition->y, before);
        EXPECT_EQ(clicks, expectedClicks); // the player can aim only while the list is slow
    }
}

TEST_F(EventSystemTest, RestingFingerThrowsNothingInSlowFrames) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    Build<Image>(list.Content(), "picture").layoutSize = Vector2{0, 9000};
    Frame();
    Press({0, -140});
    for (float y = -140; y <= 100; y += 60) {
        engine.input.MoveTo(Vector2{960, 540 + y});
        engine.Frame(Seconds(0.05));
    }
    for (int i = 0; i < 3; ++i) engine.Frame(Seconds(0.05));
    const float before = list.Content().anchoredPosition->y;
    Release({0, 100});
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_NEAR(list.Content().anchoredPosition->y, before, 1);
}

TEST_F(EventSystemTest, QuickFlickThrowsAsFarInSlowFrames) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    Build<Image>(list.Content(), "picture").layoutSize = Vector2{0, 9000};
    Frame();
    engine.input.Press({960, 540});
    engine.input.MoveTo({960, 590});
    engine.input.MoveTo({960, 640});
    engine.input.Release({960, 640});
    for (int i = 0; i < 30; ++i) engine.Frame(Seconds(0.1));
    EXPECT_NEAR(list.Content().anchoredPosition->y, 600, 100);
}

TEST_F(EventSystemTest, DisablingEventsEndsThePressWithoutAClick) {
    auto& button = Add<Button>("button");
    std::vector<std::string> log;
    button.Pointer().enter.Add([&](const PointerEvent&) { log.push_back("enter"); });
    button.Pointer().exit.Add([&](const PointerEvent&) { log.push_back("exit"); });
    button.Pointer().up.Add([&](const PointerEvent&) { log.push_back("up"); });
    button.OnClick([&] { log.push_back("click"); });
    Press({});
    engine.events.enabled = false;
    Frame();
    Release({});
    EXPECT_THAT(log, ElementsAre("enter", "exit", "up"));
}

TEST_F(EventSystemTest, ShortenedListStillShowsItsEnd) {
    auto& list = Add<ScrollView>("list", {}, {400, 300});
    for (int i = 0; i < 20; ++i) Build<Button>(list.Content(), "button").layoutSize = Vector2{0, 100};
    Frame();
    list.SetNormalizedPosition({0, 0});
    for (int i = 0; i < 15; ++i) list.Content().Child(i).Destroy();
    Frame(); // removes the destroyed buttons
    Frame();
    EXPECT_NEAR(list.Content().anchoredPosition->y, list.Content().Size().y - 300, 0.5f);
}

TEST_F(EventSystemTest, ListAtItsEndScrollsTheSurroundingList) {
    auto& page = Add<ScrollView>("page", {}, {400, 300});
    auto& list = Build<ScrollView>(page.Content(), "list");
    list.layoutSize = Vector2{0, 300};
    for (Node* content : {&page.Content(), &list.Content()})
        for (int i = 0; i < 4; ++i) Build<Button>(*content, "button").layoutSize = Vector2{0, 100};
    Frame();
    const auto drag = [&] {
        Press({0, -140});
        for (float y = -140; y <= 100; y += 20) MoveTo({0, y});
        MoveTo({0, 100}); // the finger rests, so that the list does not glide
        Release({0, 100});
    };
    drag();
    EXPECT_EQ(list.NormalizedPosition().y, 0);
    const float before = page.NormalizedPosition().y;
    drag();
    EXPECT_LT(page.NormalizedPosition().y, before);
}

TEST_F(EventSystemTest, WheelScrollsHorizontallyIfNothingScrollsVertically) {
    auto& page = Add<ScrollView>("page", {}, {400, 300});
    auto& shelf = Build<ScrollView>(page.Content(), "shelf");
    shelf.horizontal = true;
    shelf.vertical = false;
    shelf.layoutSize = Vector2{0, 200};
    Build<Image>(shelf.Content(), "goods").SetSize({1000, 100});
    shelf.Content().SetSize({1000, 200});
    const auto turn = [&] {
        MoveTo({0, 100});
        engine.input.Scroll({0, -1});
        Frame();
    };
    turn();
    EXPECT_LT(shelf.Content().anchoredPosition->x, 0);
    EXPECT_EQ(page.Content().anchoredPosition->y, 0);

    Build<Image>(page.Content(), "below").layoutSize = Vector2{0, 400};
    const float before = shelf.Content().anchoredPosition->x;
    turn();
    EXPECT_EQ(shelf.Content().anchoredPosition->x, before);
    EXPECT_GT(page.Content().anchoredPosition->y, 0);
}

TEST_F(EventSystemTest, SliderFollowsTheFinger) {
    auto& slider = Add<Slider>("slider", {}, {456, 84}); // the knob can move by 400 units
    std::vector<float> values;
    slider.changed.Add([&](float value) { values.push_back(value); });
    Press({-100, 0});
    MoveTo({100, 0});
    MoveTo({900, 0});
    Release({900, 0});
    slider.SetWithoutEvent(0.5f);
    EXPECT_THAT(values, ElementsAre(0.25f, 0.75f, 1.0f));
}

TEST_F(EventSystemTest, DropdownOffersItsOptions) {
    auto& dropdown = Add<Dropdown>("dropdown");
    std::vector<int> values;
    dropdown.options = {"English", "Deutsch", "Polski"};
    dropdown.changed.Add([&](int value) { values.push_back(value); });
    Tap({});
    ASSERT_TRUE(dropdown.IsOpen());
    const Node& second = *dropdown.FindNode("options/1");
    Tap(second.ToWorld()({}));
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(dropdown.text, "Deutsch");
    Tap({});
    Tap({700, 300}); // outside the dropdown
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_THAT(values, ElementsAre(1));
}

TEST_F(EventSystemTest, DropdownKeepsItsOptionsOnTheScreen) {
    std::vector<std::string> languages(30, "Deutsch");
    for (const float y : {-480.0f, 0.0f, 480.0f}) {
        SCOPED_TRACE(y);
        auto& dropdown = Add<Dropdown>("dropdown", {700, y});
        dropdown.options = languages;
        dropdown.Open();
        Frame();
        const auto corners = dropdown.FindNode("options")->WorldCorners();
        EXPECT_GE(corners[0].y, -540);
        EXPECT_LE(corners[2].y, 540);
        EXPECT_GT(corners[2].y - corners[0].y, 400);
        dropdown.Destroy();
    }
}

TEST_F(EventSystemTest, TypesIntoTheFieldThatWasTapped) {
    auto& field = Add<InputField>("field");
    field.characterLimit = 4;
    engine.input.Type("x");
    Frame();
    Tap({});
    engine.input.Type("Żółw!");
    Frame();
    EXPECT_EQ(field.Text(), "Żółw");
    for (const char* const input : {"\b", "\b", "we", "\b"}) engine.input.Type(input); // in one slow frame
    Frame();
    EXPECT_EQ(field.Text(), "Żów");
    Tap({700, 0}); // outside the field
    EXPECT_FALSE(field.HasKeyboard());
}

TEST_F(EventSystemTest, CollidersReceiveClicksBehindWidgetsAndDetectEachOther) {
    Node& robot = Build(engine.stage.Root(), "robot");
    auto& collider = robot.Attach<Collider>();
    collider.size = Vector2{100, 100};
    robot.Pointer().click.Add([this](const PointerEvent&) { ++clicks; });
    Add<Image>("panel");
    Tap({});
    EXPECT_EQ(clicks, 1);
    auto& camera = Build<Camera>(engine.stage.Root(), "Camera");
    camera.tag = Camera::mainTag;
    camera.sendsPointerEvents = false;
    Tap({});
    EXPECT_EQ(clicks, 1);
    camera.sendsPointerEvents = true;
    Tap({});
    EXPECT_EQ(clicks, 2);

    std::vector<std::string> log;
    collider.triggerEntered.Add([&](const Handle<Collider>& other) { log.push_back("met " + other->Owner().name); });
    collider.triggerLeft.Add([&](const Handle<Collider>&) { log.push_back("left"); });
    Node& shot = Build(engine.stage.Root(), "shot");
    shot.Attach<Collider>().size = Vector2{10, 10};
    shot.SetPosition({200, 0});
    for (const float x : {200.0f, 50.0f, 0.0f, -200.0f}) {
        shot.SetPosition({x, 0});
        engine.Frame(Seconds(0.02));
    }
    EXPECT_THAT(log, ElementsAre("met shot", "left"));
}

TEST_F(EventSystemTest, TapBesideAHeadReachesTheFigureBehind) {
    std::vector<std::string> log;
    const auto add = [&](const char* name, float size) -> RobotFigure& {
        auto& figure = Build<RobotFigure>(engine.stage.Root(), name);
        figure.scale = Vector3(size, size, 1);
        auto& collider = figure.Attach<Collider>();
        collider.size = figure.Bounds().Size();
        collider.offset = figure.Bounds().Centre();
        figure.Pointer().click.Add([&log, name](const PointerEvent&) { log.emplace_back(name); });
        return figure;
    };
    RobotFigure& behind = add("behind", 3);
    RobotFigure& inFront = add("in front", 1);
    const Box box = inFront.Bounds();
    const Vector2 besideHead{box.min.x + 5, box.max.y - 5};
    Tap(box.Centre());
    Tap(besideHead);
    inFront.SetDrawing(RobotModule::Head,
                       std::make_shared<FigureDrawing>(std::vector<std::string>{"edge 0 53 200 20 0 45"}));
    const Vector2 blade = inFront.PointAt("head");
    Tap(blade + Vector2{50, 50});
    Tap(blade + Vector2{-50, 50});
    behind.SetActive(false);
    Tap(besideHead); // nobody else is there
    EXPECT_THAT(log, ElementsAre("in front", "behind", "in front", "behind", "in front"));
}

} // namespace
} // namespace vettle

#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/ParallaxSystem.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Controls/CustomTooltipCloser.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Controls/ScreenFitting.h"
#include "UI/Controls/Scroller2D.h"
#include "UI/Items/LevelWidgets.h"

namespace vettle {
namespace {

TEST(SafeZone, KeepsAwayFromWhatCoversTheScreen) {
    using Horizontal = SafeAreaHorizontalMode;
    struct Case {
        const char* name;
        SafeZoneOptions options;
        Box safeArea;
        Edges edges;
        bool isTurnedLeft = true;
    };
    const Box notched{{90, 0}, {2000, 1000}}; // on the left
    for (const Case& c : {
             Case{"nothing in the way", {.minPadding = {20, 20, 20, 20}}, {{0, 0}, {2000, 1000}}, {20, 20, 20, 20}},
             Case{"a notch is enough padding", {.minPadding = {80, 80, 0, 0}}, notched, {45, 80, 0, 0}},
             Case{"nothing to pad", {.minPadding = {-20, 0, 0, 0}}, {{0, 0}, {2000, 1000}}, {}},
             Case{"ignored", {.ignoresLeft = true}, notched, {}},
             Case{"both sides alike", {.horizontal = Horizontal::Symmetrical, .ignoresLeft = true}, notched, {45, 45}},
             Case{"only the notch", {.horizontal = Horizontal::NotchOnly}, {{90, 0}, {1970, 1000}}, {45}},
             Case{"on the right", {.horizontal = Horizontal::NotchOnly}, {{60, 0}, {1970, 1000}}, {0, 15}, false},
         }) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(FitSafeZone({2000, 1000}, c.safeArea, 2, c.options, c.isTurnedLeft), c.edges);
    }
}

struct WorldWidgetsTest : TestScreen {
    WorldWidgetsTest() {
        camera.tag = Camera::mainTag;
        camera.orthographicSize = 5;
        engine.screen.Resize({2000, 1000}); // 20 x 10 units of the world
    }
    Camera& camera = Build<Camera>(engine.stage.Root(), "Camera");
};

struct ScrollerTest : WorldWidgetsTest {
    ScrollerTest() {
        auto& touchArea = Build<Node>(engine.stage.Root(), "touches");
        touchArea.Attach<Collider>();
        auto& touches = touchArea.Attach<PointerSwipeDetector>();
        for (const float x : {-20.0f, 20.0f}) Build<Node>(content, "end").SetLocalPosition({x, 0});
        const auto settings =
            engine.catalogue.LoadNow<GlobalMapSettingsStaticData>(TypeName<GlobalMapSettingsStaticData>());
        ScrollerParams params = settings->scrollerParams;
        params.viewportOffset.bottom = 300;
        params.minVelocityForMove = 0.05f; // the map counts in units of its canvas, this world in metres
        content.Attach<Scroller2D>(camera, touches, params);
    }
    void Drag(float pixels, int frames, Vector2 from = {1000, 500}) {
        engine.input.Press(from);
        Frame();
        for (int i = 1; i <= frames; ++i) {
            engine.input.MoveTo({1000 + pixels * static_cast<float>(i) / static_cast<float>(frames), 700});
            Frame();
        }
        engine.input.Release({1000 + pixels, 700});
        Frame();
    }
    Node& content = Build<Node>(engine.stage.Root(), "content");
};

TEST_F(ScrollerTest, GoesOnAfterTheFingerHasLeftAndStopsAtTheEdge) {
    Drag(200, 10); // two units, 0.2 in each frame
    const float left = content.Position().x;
    EXPECT_NEAR(left, 2.2f, 0.01f);
    Run(100ms);
    EXPECT_NEAR(content.Position().x, left + 7 * 0.19f, 0.1f);
    Run(20s);
    EXPECT_EQ(content.Position().x, 10);
    content.Find<Scroller2D>()->FocusOn({12, 0}); // it stands there now
    EXPECT_FLOAT_EQ(content.Position().x, -2);
    EXPECT_EQ(content.Position().y, 0);
}

TEST_F(ScrollerTest, IsTouchedWhereTheCameraSeesItAndNoWidgetLies) {
    Drag(200, 2, {1000, 290}); // in the strip that is left out
    EXPECT_EQ(content.Position().x, 0);
    Drag(200, 2, {1000, 310});
    EXPECT_GT(content.Position().x, 0);
    Run(20s);
    const float place = content.Position().x;
    Build<Image>(canvas, "window").Stretch();
    Drag(-200, 2);
    EXPECT_EQ(content.Position().x, place);
}

TEST_F(WorldWidgetsTest, PicturesFitARectangleOfTheInterface) {
    auto& rectangle = Build(canvas, "rectangle");
    rectangle.SetSize({100, 40});
    auto& picture = Build<Image>(engine.stage.Root(), "picture");
    picture.scale = Vector3(2, 2, 1);
    auto& frame = Build(engine.stage.Root(), "frame");
    frame.SetPosition({3, 4});
    using Fitter = SpriteRendererToRectTransformFitter;
    auto& fitter =
        frame.Attach<Fitter>(rectangle, std::vector{Fitter::FitableSpriteRenderer{picture, {10, 10}, {1, 0}}});
    int changes = 0;
    fitter.onSizeChanged.Add([&] { ++changes; });
    Frame();
    EXPECT_EQ(picture.Size(), (Vector2{55, 25}));
    EXPECT_EQ(picture.Position(), Vector3(4, 4));
    EXPECT_EQ(changes, 0);
    rectangle.SetSize({200, 40});
    Frame();
    Frame();
    EXPECT_EQ(picture.Size(), (Vector2{105, 25}));
    EXPECT_EQ(changes, 1);
}

TEST_F(WorldWidgetsTest, TheNextTouchClosesATooltip) {
    auto& tooltip = Build(engine.stage.Root(), "tooltip");
    tooltip.Attach<CustomTooltipCloser>();
    tooltip.SetActive(false);
    auto& robot = Build(engine.stage.Root(), "robot");
    robot.Attach<Collider>();
    robot.Pointer().down.Add([&](const PointerEvent&) { tooltip.SetActive(true); });
    engine.input.Press({1000, 500});
    Frame();
    Frame();
    EXPECT_TRUE(tooltip.IsActive());
    engine.input.Release({1000, 500});
    Frame();
    engine.input.Press({10, 10});
    Frame();
    EXPECT_FALSE(tooltip.IsActive());
}

TEST_F(WorldWidgetsTest, LayersSlideWhileTheCameraLooksElsewhere) {
    services->cameras.ChangeVirtualCamera(CameraType::MainCamera);
    auto& layer = Build<Node>(engine.stage.Root(), "layer");
    auto& scene = Build<Node>(engine.stage.Root(), "scene");
    scene.Attach<ParallaxSystem>().Add(layer, 0.5f);
    Frame();
    services->cameras.ComposerOffset({2, 0, 0}, {});
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
    scene.SetActive(false);
    services->cameras.ComposerOffset({4, 0, 0}, {});
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
}

TEST_F(WorldWidgetsTest, StarsFollowTheChosenDifficulty) {
    MapService& map = services->map;
    player.Map().currentMapSectorType = MapSectorType::Junkyard;
    player.Map().CompleteLevel(MapSectorType::Junkyard, 4, LevelDifficulty::Easy, 3);
    player.Map().CompleteLevel(MapSectorType::Junkyard, 4, LevelDifficulty::Hard, 1);
    auto& stars = Build<LevelStarsComponent>(canvas, "stars");
    const auto count = [&] {
        return std::ranges::count_if(stars.FindAllBelow<Image>(), [](const Image* star) { return star->IsActive(); });
    };
    stars.Construct(map);
    stars.Initialize(4);
    EXPECT_EQ(count(), 3);
    map.SetMapDifficulty(MapSectorType::Junkyard, LevelDifficulty::Hard);
    EXPECT_EQ(count(), 1);
}

TEST_F(WorldWidgetsTest, ACameraSeesTheSameWidthOnEveryScreen) {
    auto& seen = Build<VirtualCamera>(engine.stage.Root(), "seen");
    seen.Attach<AdaptiveCamera>();
    struct Case {
        Vector2 screen;
        float fieldOfView, orthographicSize;
    };
    for (const Case& c : {Case{{1920, 1080}, 36.883f, 2.8125f}, Case{{1000, 1000}, 61.5f, 5}}) {
        engine.screen.Resize(c.screen);
        Frame();
        EXPECT_NEAR(seen.lens.fieldOfView, c.fieldOfView, 0.001f);
        EXPECT_FLOAT_EQ(seen.lens.orthographicSize, c.orthographicSize);
    }
}

TEST_F(WorldWidgetsTest, AVideoKeepsItsProportions) {
    engine.screen.Resize({1080, 1920});
    auto& player = Build<VideoPlayer>(canvas, "video");
    player.SetClip(std::make_shared<VideoClip>("film", 1s, Vector2{1920, 1080}));
    player.Attach<VideoScaler>();
    Frame();
    EXPECT_EQ(player.scale->x, 1);
    EXPECT_NEAR(player.scale->y, 0.3164f, 0.0001f);
}

TEST_F(WorldWidgetsTest, PicturesDriftWithTheDevice) {
    auto& image = Build(canvas, "image");
    canvas.Attach<GyroParallaxEffect>().Add(image, 10);
    engine.input.gyroscope.unbiasedRate = {1, 2, 0};
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3());
    engine.input.gyroscope.isPresent = true;
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3(-20, 10, 0));
    engine.screen.isTurnedLeft = false; // the other way round
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3());
}

} // namespace
} // namespace vettle

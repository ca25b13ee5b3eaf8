#include "Platform/Engine/Scene/Collider.h"
#include "Services/Map/MapService.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Controls/Scroller2D.h"
#include "UI/Items/LevelWidgets.h"

namespace vettle {
namespace {

TEST(SafeZone, AvoidsCoveredPartsOfTheScreen) {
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
        engine.screen.Resize({2000, 1000}); // 20 x 10 world units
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
        params.minVelocityForMove = 0.05f; // the map's value is in canvas units, but this test uses smaller world units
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

TEST_F(ScrollerTest, KeepsScrollingAfterASwipeAndStopsAtTheEdge) {
    Drag(200, 10); // two world units, 0.2 in each frame
    const float left = content.Position().x;
    EXPECT_NEAR(left, 2.2f, 0.01f);
    Run(100ms);
    EXPECT_NEAR(content.Position().x, left + 7 * 0.19f, 0.1f);
    Run(20s);
    EXPECT_EQ(content.Position().x, 10);
    content.Find<Scroller2D>()->FocusOn({12, 0}); // the position in the world now, after the scrolling
    EXPECT_FLOAT_EQ(content.Position().x, -2);
    EXPECT_EQ(content.Position().y, 0);
}

TEST_F(ScrollerTest, IgnoresTouchesOnWidgetsAndOutsideItsArea) {
    Drag(200, 2, {1000, 290}); // in the strip that `viewportOffset` excludes
    EXPECT_EQ(content.Position().x, 0);
    Drag(200, 2, {1000, 310});
    EXPECT_GT(content.Position().x, 0);
    Run(20s);
    const float place = content.Position().x;
    Build<Image>(canvas, "window").Stretch();
    Drag(-200, 2);
    EXPECT_EQ(content.Position().x, place);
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

} // namespace
} // namespace vettle

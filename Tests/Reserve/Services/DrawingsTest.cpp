#include "Reserve/Services/Drawings.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Engine.h"
#include "Reserve/Services/WorldPositions.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct DrawingsTest : testing::Test {
    DrawingsTest() {
        camera.tag = Camera::mainTag;
        camera.orthographicSize = 5; // 108 pixels are one unit
        camera.SetPosition({3, 0});
        canvas.Attach<Canvas>();
    }
    // The bounds of all bright pixels, in pixels from the middle of the screen.
    Box FindBright() {
        engine.Frame(10ms);
        const Picture picture = engine.TakePicture();
        Box bright{{999, 999}, {-999, -999}};
        for (int y = 0; y < picture.Height(); ++y)
            for (int x = 0; x < picture.Width(); ++x)
                if ((picture.At(x, y) & 0xFF) > 200) {
                    const Vector2 point{static_cast<float>(x - 960), static_cast<float>(540 - y)};
                    bright = Join(bright, {point, point});
                }
        return bright;
    }

    Engine engine;
    Camera& camera = Build<Camera>(engine.stage.Root(), "Camera");
    Node& canvas = Build(engine.stage.Root(), "UI");
};

TEST_F(DrawingsTest, AppearAtTheRequestedPlace) {
    struct Case {
        const char* name;
        std::function<Node*()> draw;
        Box place;
        float slack; // for each corner, in pixels: letters and icons have room around them
    };
    const std::array kCases{
        Case{"a picture in the world",
             [] {
                 return &CreateWorldSprite(
                     "a", {.sprite = "square #FFFFFF", .localPosition = {4, 1}, .localScale = {2, 2, 1}});
             },
             {{0, 0}, {216, 216}},
             40},
        Case{"a text in the world",
             [] { return &CreateWorldText({.text = "H", .localPosition = {4, 1}, .fontSize = 1}); },
             {{108, 0}, {180, 108}},
             30},
        Case{"an ellipse",
             [] {
                 DrawEllipse({3, 0}, {0, 0, 1}, {0, 1}, 2, 1, 36, Color(), 1s);
                 return Stage::Current().FindActive("Ellipse");
             },
             {{-216, -108}, {216, 108}},
             2},
        Case{"a picture", [&] { return &DrawSprite(canvas, {100, 0}, {40, 20}); }, {{80, -10}, {120, 10}}, 2},
        Case{"a text", [] { return &DrawTextUI("H", nullptr, {100, 0}, 40); }, {{100, -15}, {130, 15}}, 5},
    };
    for (const Case& c : kCases) {
        SCOPED_TRACE(c.name);
        Node* const drawn = c.draw();
        const Box seen = FindBright();
        EXPECT_LT((seen.min - c.place.min).Length(), c.slack) << seen.min.x << ", " << seen.min.y;
        EXPECT_LT((seen.max - c.place.max).Length(), c.slack) << seen.max.x << ", " << seen.max.y;
        drawn->DestroyAtOnce();
    }
}

TEST_F(DrawingsTest, EllipseDisappearsAfterItsDuration) {
    DrawEllipse({}, {0, 0, 1}, {0, 1}, 1, 1, 8, Color(), 1s);
    engine.Frame(900ms);
    EXPECT_TRUE(engine.stage.FindActive("Ellipse"));
    engine.Frame(200ms);
    engine.Frame(10ms);
    EXPECT_FALSE(engine.stage.FindActive("Ellipse"));
}

TEST_F(DrawingsTest, ConvertsThePointerToAPositionInTheWorld) {
    Node& window = Build(canvas, "window");
    window.anchoredPosition = Vector3(100, 0);
    engine.input.MoveTo({960 + 108, 540 - 216});
    engine.Frame(10ms);
    const auto expectNear = [](Vector2 a, Vector2 b) { EXPECT_LT((a - b).Length(), 0.001f) << a.x << ", " << a.y; };
    expectNear(GetMouseWorldPosition(), {4, -2});
    expectNear(GetWorldUIPosition({4, -2}, window), {8, -216});
    auto& wide = Build<Camera>(engine.stage.Root(), "wide");
    wide.orthographicSize = 10;
    expectNear(GetMouseWorldPosition(&wide), {2, -4});
    expectNear(GetWorldUIPosition({2, -4}, window, &wide), {8, -216});
}

} // namespace
} // namespace vettle

#include "Platform/Engine/Render/Painter.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

const Color white{1, 1, 1, 1};

int Brightness(const Picture& picture, int x, int y) { return static_cast<int>(picture.At(x, y) & 0xff); }

// Returns the covered area in pixels.
double Area(const Picture& picture) {
    double sum = 0;
    for (int y = 0; y < picture.Height(); ++y)
        for (int x = 0; x < picture.Width(); ++x) sum += Brightness(picture, x, y) / 255.0;
    return sum;
}

TEST(Painter, CoversTheAreaOfTheShape) {
    struct Case {
        const char* name;
        Transform place;
        Box box;
        float corner;
        double area;
    };
    const Transform middle = Transform::Of({50, 50}, 0, {1, 1});
    for (const Case& c : {Case{"whole pixels", middle, {{-20, -10}, {20, 10}}, 0, 800},
                          Case{"parts of pixels", middle, {{-20.5f, -10.25f}, {20, 10}}, 0, 40.5 * 20.25},
                          Case{"round", middle, {{-20, -20}, {20, 20}}, 100, 3.14159 * 400},
                          Case{"rounded", middle, {{-20, -20}, {20, 20}}, 10, 1600 - (4 - 3.14159) * 100},
                          Case{"turned", Transform::Of({50, 50}, 30, {1, 1}), {{-20, -10}, {20, 10}}, 0, 800},
                          Case{"mirrored", Transform::Of({50, 50}, 0, {-1, -1}), {{-20, -10}, {10, 10}}, 0, 600},
                          Case{"partly outside", middle, {{-80, -10}, {0, 10}}, 0, 1000},
                          Case{"far outside", middle, {{1e9f, -10}, {2e9f, 10}}, 5, 0},
                          Case{"without size", middle, {{5, 5}, {5, 9}}, 5, 0}}) {
        SCOPED_TRACE(c.name);
        Picture picture(100, 100);
        Painter(picture.Pixels()).FillBox(c.place, c.box, {c.corner, c.corner}, white);
        EXPECT_NEAR(Area(picture), c.area, std::max(2.0, c.area * 0.005));
    }
}

TEST(Painter, AdjoiningBackgroundPartsLeaveNoGap) {
    Picture picture(100, 100);
    for (const Box& layer : {Box{{-50, 0}, {150, 40.5f}}, Box{{-50, 40.5f}, {150, 100}}})
        Painter(picture.Pixels()).FillBox({}, layer, {}, white);
    EXPECT_EQ(Area(picture), 100 * 100);
}

TEST(Painter, RaysWidenAndGlowsFade) {
    Picture ray(100, 100);
    Painter(ray.Pixels()).FillRay({50, 0}, {30, 100}, {70, 100}, white, 1);
    EXPECT_NEAR(Area(ray), 2000, 10);
    Picture fading(100, 100);
    Painter(fading.Pixels()).FillRay({50, 0}, {30, 100}, {70, 100}, white, 0);
    EXPECT_NEAR(Area(fading), 2000 / 3.0, 15); // the opacity is highest where the ray is narrow
    Picture glow(100, 100);
    Painter(glow.Pixels()).FillGlow(Transform::Of({50, 50}, 30, {1, 1}), {{-40, -20}, {40, 20}}, 0.25f, white);
    EXPECT_EQ(Brightness(glow, 50, 50), 255);
    EXPECT_GT(Brightness(glow, 65, 58), Brightness(glow, 72, 63));
    EXPECT_EQ(Brightness(glow, 35, 75), 0);
    Picture flat(100, 100); // an animation may begin or end with the scale 0
    for (const Vector2 scale : {Vector2{0, 0}, Vector2{1, 0}, Vector2{0, 1}})
        Painter(flat.Pixels()).FillGlow(Transform::Of({50, 50.5f}, 0, scale), {{-40, -20}, {40, 20}}, 0.25f, white);
    EXPECT_EQ(Area(flat), 0);
}

TEST(Painter, WeakLightHasTheShapeOfStrongLight) {
    struct Case {
        const char* name;
        void (*paint)(Painter&, Color);
    };
    for (const Case& c :
         {Case{"glow", [](Painter& to, Color color) { to.FillGlow({}, {{-30, 20}, {550, 380}}, 0.9f, color); }},
          Case{"turned glow",
               [](Painter& to, Color color) {
                   to.FillGlow(Transform::Of({300, 200}, 30, {1, -1}), {{-300, -150}, {300, 150}}, 0, color);
               }},
          Case{"ray", [](Painter& to, Color color) { to.FillRay({300, 0}, {50, 390}, {450, 390}, color, 0.1f); }},
          Case{"slanting ray",
               [](Painter& to, Color color) { to.FillRay({10, 10}, {590, 200}, {400, 390}, color, 0); }}}) {
        SCOPED_TRACE(c.name);
        Picture strong(600, 400), weak(600, 400);
        Painter toStrong(strong.Pixels()), toWeak(weak.Pixels());
        c.paint(toStrong, white);
        c.paint(toWeak, white.WithAlpha(0.05f));
        double difference = 0;
        for (int y = 0; y < 400; ++y)
            for (int x = 0; x < 600; ++x)
                difference = std::max(difference, std::abs(Brightness(weak, x, y) - Brightness(strong, x, y) * 0.05));
        EXPECT_LT(difference, 2);
        EXPECT_GT(Area(weak), 500);
    }
}

TEST(Painter, FillsAroundAClearAreaWithASoftEdge) {
    Picture picture(100, 60);
    Painter(picture.Pixels()).FillAround({}, {{0, 0}, {100, 60}}, {{40, 20}, {60, 40}}, 100, 10, white);
    for (const auto& [x, y] : {std::pair{50, 30}, {42, 30}, {50, 22}}) EXPECT_EQ(Brightness(picture, x, y), 0);
    for (const auto& [x, y] : {std::pair{0, 0}, {29, 30}, {50, 8}, {41, 11}}) EXPECT_EQ(Brightness(picture, x, y), 255);
    EXPECT_NEAR(Brightness(picture, 35, 30), 128, 30);
    EXPECT_EQ(Brightness(picture, 35, 30), Brightness(picture, 64, 29));
    Picture dark(100, 60);
    Painter(dark.Pixels()).FillAround({}, {{0, 0}, {100, 60}}, {}, 100, 10, white); // no clear area
    EXPECT_EQ(Area(dark), 6000);
}

TEST(Painter, FillsSectorsClockwiseFromTheTop) {
    const Transform upright = Transform::Of({50, 50}, 0, {1, -1});
    for (const float share : {0.0f, 0.1f, 0.25f, 0.4f, 0.5f, 0.6f, 0.75f, 0.9f, 1.0f}) {
        SCOPED_TRACE(share);
        Picture picture(100, 100);
        Painter(picture.Pixels()).FillSector(upright, {{-40, -40}, {40, 40}}, {40, 40}, white, share);
        EXPECT_NEAR(Area(picture), 3.14159 * 1600 * share, 40);
        // These four lines check the quarters of the circle, clockwise.
        EXPECT_EQ(Brightness(picture, 70, 30) > 0, share > 0.125f);
        EXPECT_EQ(Brightness(picture, 70, 70) > 0, share > 0.375f);
        EXPECT_EQ(Brightness(picture, 30, 70) > 0, share > 0.625f);
        EXPECT_EQ(Brightness(picture, 30, 30) > 0, share > 0.875f);
    }
}

TEST(Painter, FlatRaysHaveSmoothEdges) {
    Picture picture(100, 20);
    Painter(picture.Pixels()).FillRay({0, 10}, {100, 5}, {100, 15}, white, 0.99f);
    for (int x = 10; x < 90; ++x) {
        double height = 0;
        for (int y = 0; y < picture.Height(); ++y) height += Brightness(picture, x, y) / 255.0;
        EXPECT_NEAR(height, (x + 0.5) / 10, 0.4) << x;
    }
}

TEST(Painter, StaysInsideItsClip) {
    Picture picture(40, 40);
    Painter painter(picture.Pixels());
    painter.SetClip({{10, 10}, {20, 30}});
    painter.FillBox({}, {{0, 0}, {40, 40}}, {}, white);
    EXPECT_NEAR(Area(picture), 200, 0.1);
    EXPECT_EQ(Brightness(picture, 9, 15), 0);
    EXPECT_EQ(Brightness(picture, 10, 10), 255);
    const Mask mask{4, 4, std::vector<std::uint8_t>(16, 255)};
    painter.SetClip({{0, 0}, {2, 2}});
    painter.DrawMask({}, {-1, -1}, mask, white);
    EXPECT_NEAR(Area(picture), 204, 0.1);
}

TEST(Painter, EnlargedAndTurnedMasksKeepTheirShape) {
    const Mask mask{5, 4, {255, 255, 255, 0, 0, 255, 255, 255, 0, 255, 0, 255, 255, 255, 0, 0, 0, 0, 0, 0}};
    const Vector2 gap{3.5f, 1.5f}, full{1.5f, 1.5f}, single{4.5f, 1.5f};
    for (const float degrees : {0.0f, 30.0f, 90.0f, 200.0f}) {
        SCOPED_TRACE(degrees);
        const Transform place = Transform::Of({50, 50}, degrees, {8, -8});
        Picture picture(100, 100);
        Painter(picture.Pixels()).DrawMask(place, {}, mask, white);
        const auto brightness = [&](Vector2 point) {
            const Vector2 pixel = place(point);
            return Brightness(picture, static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        };
        EXPECT_GT(brightness(full), 200);
        EXPECT_GT(brightness(single), 200);
        EXPECT_LT(brightness(gap), 55);
        EXPECT_NEAR(Area(picture), 10 * 8 * 8, 5);
    }
}

TEST(Painter, MixesHalfTransparentColours) {
    Picture picture(4, 4);
    Painter(picture.Pixels()).FillBox({}, {{0, 0}, {4, 4}}, {}, white.WithAlpha(0.5f));
    EXPECT_NEAR(Brightness(picture, 1, 1), 128, 1);
}

} // namespace
} // namespace vettle

#include "Platform/Engine/Render/DisplayList.h"

#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Engine/UI/Brush.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

constexpr int kWidth = 300, kHeight = 100;
constexpr Box kAll{{}, {kWidth, kHeight}};

struct DisplayListTest : testing::Test {
    float Number(float from, float to) { return std::uniform_real_distribution(from, to)(random); }
    bool Chance(float share) { return Number(0, 1) < share; }
    Color AnyColor() { return {Number(0, 1), Number(0, 1), Number(0, 1), Chance(0.4f) ? 1 : Number(0, 1)}; }
    Box AnyBox() {
        const Vector2 half{Number(1, 200), Number(1, 70)};
        return {half * -1, half};
    }
    Transform AnyPlace() { // often upright, sometimes turned, mirrored or slanted
        const Vector2 scale{Chance(0.7f) ? 1 : Number(-2, 2), Chance(0.7f) ? -1 : Number(-2, 2)};
        Transform place =
            Transform::Of({Number(0, kWidth), Number(0, kHeight)}, Chance(0.5f) ? 0 : Number(0, 360), scale);
        if (Chance(0.1f)) place.up.x = Number(-1, 1);
        return place;
    }

    void DrawAnyShape(DisplayList& to) {
        Brush brush(to, look, AnyPlace(), Chance(0.7f) ? 1 : Number(0, 1));
        const Box box = AnyBox();
        const float corner = std::max(0.0f, Number(-80, 80));
        const Color color = AnyColor();
        switch (std::uniform_int_distribution(0, 11)(random)) {
        case 0: brush.FillBox(box, {corner, corner / 2}, color, AnyColor()); break;
        case 1: brush.FillAround(box, AnyBox(), corner, Number(0, 50), color); break;
        case 2: brush.FillSector(box, corner, color, Number(0, 1)); break;
        case 3: brush.DrawGlow(box, color, Number(0, 1)); break;
        case 4:
            brush.DrawRays(box.min, {.count = 3, .angle = 20, .length = Number(1, 200), .end = Number(0, 1)}, color);
            break;
        case 5: brush.DrawText(text, {-100, 30}, color); break;
        case 6: brush.DrawOutline(text, {-100, 30}, Number(1, 9), color); break;
        default: brush.FillBox(box, corner, color, Chance(0.5f));
        }
    }

    void SetAnyClip(DisplayList& to) {
        const Vector2 from{Number(-100, kWidth), Number(-100, kHeight)};
        to.SetClip(Chance(0.5f) ? kAll : Box{from, from + Vector2{Number(0, 300), Number(0, 150)}});
    }

    struct Layer { // random seeds
        unsigned clip, shapes, fade;
    };
    void Draw(const Layer& layer, DisplayList& to) {
        random.seed(layer.clip);
        SetAnyClip(to);
        random.seed(layer.fade);
        const float alpha = std::min(Number(0, 3), 1.0f);
        if (alpha < 1) to.BeginLayer();
        random.seed(layer.shapes);
        for (int i = 0; i < 2; ++i) DrawAnyShape(to);
        if (alpha < 1) to.EndLayer(alpha);
    }

    // Repaints `kept` where the picture has changed, and compares it with a picture that is painted at once. Returns
    // the box around the changes.
    Box Compare(const std::function<void(DisplayList&)>& draw) {
        Picture whole(kWidth, kHeight);
        DisplayList again(kept.Pixels()), atOnce(whole.Pixels());
        for (DisplayList* list : {&again, &atOnce}) {
            list->AddBox({}, kAll, {}, {0, 0, 0}, {0, 0, 0}, false);
            draw(*list);
        }
        const Box changed = again.Paint(shown, threads);
        atOnce.Paint();
        EXPECT_TRUE(std::equal(whole.Pixels().pixels, whole.Pixels().Row(kHeight), kept.Pixels().pixels));
        EXPECT_TRUE(again.Paint(shown, threads).IsEmpty()) << "nothing has changed";
        return changed;
    }

    std::mt19937 random;
    Look look;
    const TextBlock text{look, "Vettle", {.size = 50, .width = {}}};
    ThreadPool threads;
    Picture kept{kWidth, kHeight};
    ShownTiles shown;
};

TEST_F(DisplayListTest, RepaintingWhatHasChangedGivesTheWholePicture) {
    std::vector<Layer> layers(8);
    for (unsigned frame = 1; frame < 500 && !HasFailure(); ++frame) {
        SCOPED_TRACE(frame);
        layers[frame % layers.size()].*std::array{&Layer::clip, &Layer::shapes, &Layer::fade}[frame / 8 % 3] = frame;
        Compare([&](DisplayList& list) {
            for (const Layer& layer : layers) Draw(layer, list);
        });
    }
}

TEST_F(DisplayListTest, RepaintsOnlyWhatABoxDoesNotHide) {
    struct Case {
        const char* name;
        bool isAllHidden = false;
        float corner = 0;
        Vector2 scale{1, 1};
        Box clip = kAll;
    };
    for (const Case& c :
         {Case{"a box", true}, Case{"round corners", false, 30}, Case{"an ellipse", false, 1000},
          Case{"corners that are scaled", false, 15, {4, 4}}, Case{"a clip", false, 0, {1, 1}, {{9, 9}, {200, 90}}}}) {
        SCOPED_TRACE(c.name);
        const auto paint = [&](Color below) {
            return Compare([&](DisplayList& list) {
                list.AddBox({}, kAll, {}, below, below, false);
                list.SetClip(c.clip);
                list.AddBox(Transform::Of({}, 0, c.scale), {{}, Vector2{kWidth / c.scale.x, kHeight / c.scale.y}},
                            {c.corner, c.corner}, {}, {}, false);
            });
        };
        paint({1, 0, 0});
        EXPECT_EQ(paint({0, 1, 0}).IsEmpty(), c.isAllHidden);
    }
}

} // namespace
} // namespace vettle

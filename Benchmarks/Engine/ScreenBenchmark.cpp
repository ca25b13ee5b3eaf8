// The cost of a frame on a screen of 1920 x 1080 pixels, drawn without a graphics card.
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/ScrollView.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

struct Show {
    Engine engine;
    Node& canvas = Build(engine.stage.Root(), "UI");
    Picture picture{1920, 1080};

    Show() { canvas.Attach<Canvas>(); }
    void Frame() { engine.Frame(std::chrono::microseconds(16'667)); }
    void FrameWithPicture() {
        Frame();
        engine.screen.Draw(picture.Pixels());
    }
};

void StartToFirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        Show show;
        Build<Label>(show.canvas, "title").text = "Vettle";
        show.FrameWithPicture();
    }
}
BENCHMARK(StartToFirstPicture)->Unit(benchmark::kMillisecond);

Vector3 PlaceInGrid(int index, float row) {
    return {static_cast<float>(index % 10 * 190 - 855), static_cast<float>(index / 10) * row - 494};
}

void PictureOf200BoxesAnd100Labels(benchmark::State& state) {
    Show show;
    for (int i = 0; i < 200; ++i) {
        auto& box = Build<Image>(show.canvas, "box");
        box.SetBox(i % 2 ? "panel" : "primary");
        box.SetSize({176, 88});
        box.anchoredPosition = PlaceInGrid(i, 52);
    }
    for (int i = 0; i < 100; ++i) {
        auto& label = Build<Label>(show.canvas, "label");
        label.text = "Scrapjaw " + std::to_string(i);
        label.SetSize({180, 40});
        label.anchoredPosition = PlaceInGrid(i, 104);
    }
    show.Frame();
    for (auto _ : state) show.engine.screen.Draw(show.picture.Pixels());
}
BENCHMARK(PictureOf200BoxesAnd100Labels)->Unit(benchmark::kMillisecond);

void Glow(benchmark::State& state) { // its diameter in pixels, and its opacity in percent
    Picture picture{1920, 1080};
    const float half = static_cast<float>(state.range(0)) / 2;
    const Color color = Color{1, 1, 1}.WithAlpha(static_cast<float>(state.range(1)) / 100);
    for (auto _ : state)
        Painter(picture.Pixels())
            .FillGlow(Transform::Of({960, 540}, 0, {1, 1}), {{-half, -half}, {half, half}}, 0, color);
}
BENCHMARK(Glow)->Args({260, 75})->Args({1600, 8})->Unit(benchmark::kMicrosecond);

void FrameOf10000IdleNodes(benchmark::State& state) {
    Show show;
    for (int i = 0; i < 10'000; ++i) Build<Image>(show.canvas, "idle");
    show.Frame();
    for (auto _ : state) show.Frame();
}
BENCHMARK(FrameOf10000IdleNodes)->Unit(benchmark::kMicrosecond);

void PictureOf10000NodesWhileOneMoves(benchmark::State& state) {
    Show show;
    for (int i = 0; i < 10'000; ++i) Build(show.canvas, "idle");
    auto& moving = Build<Image>(show.canvas, "moving");
    for (auto _ : state) {
        moving.rotation = moving.rotation + 1;
        show.FrameWithPicture();
    }
}
BENCHMARK(PictureOf10000NodesWhileOneMoves)->Unit(benchmark::kMillisecond);

struct ListOf500Cells : Show {
    ScrollView& list = Build<ScrollView>(canvas, "list");

    ListOf500Cells() {
        list.SetSize({1400, 1000});
        for (int i = 0; i < 500; ++i) {
            auto& cell = Build<Image>(list.Content(), std::to_string(i));
            cell.SetBox("panel");
            cell.Attach<LayoutGroup>();
            Build<Image>(cell, "icon").sprite = "robot";
            Build<Label>(cell, "title").text = "Cell " + std::to_string(i);
        }
        Frame();
    }
};

void ScrollingThrough500Cells(benchmark::State& state) {
    ListOf500Cells show;
    float place = 1;
    for (auto _ : state) {
        place = place < 0.01f ? 1 : place - 0.003f;
        show.list.SetNormalizedPosition({0, place});
        show.FrameWithPicture();
    }
}
BENCHMARK(ScrollingThrough500Cells)->Unit(benchmark::kMillisecond);

void LayoutOf500Cells(benchmark::State& state) {
    ListOf500Cells show;
    auto& title = *show.list.Content().FindBelow<Label>();
    int count = 0;
    for (auto _ : state) {
        title.text = std::to_string(++count);
        show.Frame();
    }
}
BENCHMARK(LayoutOf500Cells)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle

// The cost of a frame before anything is drawn.
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

Task<> Wait() {
    while (true) co_await NextFrame();
}

void FlowsThatWaitForEachFrame(benchmark::State& state) {
    Loop loop;
    for (int i = 0; i < state.range(0); ++i) Wait();
    for (auto _ : state) loop.Frame(16ms);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(FlowsThatWaitForEachFrame)->Arg(1000);

void FlowsThatWaitForLater(benchmark::State& state) {
    Loop loop;
    for (int i = 0; i < state.range(0); ++i) CallLater(24h, [] {});
    for (auto _ : state) loop.Frame(16ms);
}
BENCHMARK(FlowsThatWaitForLater)->Arg(10'000);

void Tweens(benchmark::State& state) {
    Loop loop;
    std::vector<float> values(static_cast<std::size_t>(state.range(0)));
    for (float& value : values)
        Play(ChangeTo([&] { return value; }, 1, 1s, [&](float now) { value = now; }), {.isEndless = true});
    for (auto _ : state) loop.Frame(16ms);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(Tweens)->Arg(1000);

struct Listening {
    void OnUpdated(int amount) { sum += amount; }
    std::int64_t sum = 0;
};

void RaiseEvent(benchmark::State& state) {
    Event<int> updated;
    std::vector<Listening> listeners(static_cast<std::size_t>(state.range(0)));
    for (Listening& listener : listeners) updated.Add<&Listening::OnUpdated>(listener);
    for (auto _ : state) updated.Raise(1);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(RaiseEvent)->Arg(100);

} // namespace
} // namespace vettle

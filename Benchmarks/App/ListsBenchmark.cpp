// Long lists of modules and rewards. These measure the longest frame while a list is filled, and the average frame
// while it scrolls.
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Windows/UICoreProvider.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

double MillisecondsSince(std::clock_t start) {
    return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

constexpr Duration kFrame = std::chrono::microseconds(16'667);

struct ListOfAllModules {
    GameHost game;
    Picture picture{1920, 1080};
    ScrollView* list = nullptr;
    ModuleContainers modules;

    ListOfAllModules() {
        game.Tap("PrivacyPolicyPopup/acceptButton");
        game.RunUntil([this] { return game.backend.PlayerUnchecked(); }, std::chrono::seconds(5));
        game.Run(std::chrono::seconds(5));
        for (const ModuleSharedData& module : Services().backend.Player().Config().modulesConfig) {
            auto container = Services().modules.GetModuleContainerByTemplateId(module.templateId);
            if (!container->IsDefault() && module.type != ModuleType::Skeleton) modules.push_back(std::move(container));
        }
        Open();
    }
    void Open() {
        if (list) list->DestroyAtOnce();
        list = &Build<ScrollView>(Services().uiCore.uiCanvas, "list");
        list->SetSize({1800, 1000});
    }
    void Frame() {
        game.engine.Frame(kFrame);
        game.engine.screen.Draw(picture.Pixels());
    }
};

void FillingTheListOfAllModules(benchmark::State& state) {
    ListOfAllModules show;
    double longest = 0;
    for (auto _ : state) {
        show.Open();
        for (const auto& module : show.modules) {
            const std::clock_t start = std::clock();
            Build<UIModuleCardItem>(show.list->Content(), "card").Initialize(module, true);
            show.Frame();
            longest = std::max(longest, MillisecondsSince(start));
        }
    }
    state.counters["cards"] = static_cast<double>(show.modules.size());
    state.counters["longestFrameMs"] = longest;
}
BENCHMARK(FillingTheListOfAllModules)->Unit(benchmark::kMillisecond);

void ScrollingTheListOfAllModules(benchmark::State& state) {
    ListOfAllModules show;
    for (const auto& module : show.modules)
        Build<UIModuleCardItem>(show.list->Content(), "card").Initialize(module, true);
    for (int frame = 0; frame < 30; ++frame) show.Frame(); // until the cards have faded in
    float place = 1;
    for (auto _ : state) {
        place = place < 0.01f ? 1 : place - 0.01f;
        show.list->SetNormalizedPosition({0, place});
        show.Frame();
    }
}
BENCHMARK(ScrollingTheListOfAllModules)->Unit(benchmark::kMillisecond);

void OpeningAndScrollingRewards(benchmark::State& state) {
    ListOfAllModules show;
    List<Poly<PlayerReward>> rewards = Empty;
    for (std::size_t i = 0; rewards.Size() < state.range(0); ++i)
        rewards.Add(BlueprintReward(show.modules[i % show.modules.size()]->TemplateId(), 1 + static_cast<int>(i)));
    ShowRewardScreensAsync(rewards, {.isGrouped = false});
    double longest = 0;
    for (int frame = 0; frame < 90; ++frame) {
        const std::clock_t start = std::clock();
        show.Frame();
        longest = std::max(longest, MillisecondsSince(start));
    }
    auto& list = *static_cast<ScrollView*>(&show.game.Get("ScrollRewardsTransparentWindow/manyRewards"));
    float place = 1;
    for (auto _ : state) {
        place = place < 0.01f ? 1 : place - 0.01f;
        list.SetNormalizedPosition({0, place});
        show.Frame();
    }
    state.counters["longestFrameMs"] = longest;
}
BENCHMARK(OpeningAndScrollingRewards)->Arg(10)->Arg(300)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle

// Windows with long lists. These measure the time until the first picture, the longest frame until the window is
// complete, and the average frame while it scrolls.
#include "App/GameHost.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Model/PurchaseContent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Windows/UIService.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

template <class Window> void OpenAndScroll(benchmark::State& state, GameHost& game, const char* path) {
    constexpr Duration kStep = std::chrono::microseconds(16'667);
    Picture picture{1920, 1080};
    const auto frame = [&] {
        const std::clock_t start = std::clock();
        game.engine.Frame(kStep);
        game.engine.screen.Draw(picture.Pixels());
        return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    };
    Services().ui.OpenWindowWithLoadingScreenAsync<Window>();
    double first = 0, longest = 0;
    while (!game.Shows<Window>()) first += frame();
    for (int i = 0; i < 120; ++i) longest = std::max(longest, frame());
    auto& list = *static_cast<ScrollView*>(&game.Get(path));
    float place = 1;
    for (auto _ : state) {
        place = place < 0.01f ? 1 : place - 0.01f;
        list.SetNormalizedPosition({place, place});
        frame();
    }
    state.counters["toFirstPictureMs"] = first;
    state.counters["longestFrameMs"] = longest;
    state.counters["items"] = list.Content().ChildCount();
}

void Begin(GameHost& game) {
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([&] { return game.backend.PlayerUnchecked(); }, std::chrono::seconds(5));
    game.Run(std::chrono::seconds(5));
}

void ScrollTrophyRoad(benchmark::State& state) {
    GameHost game;
    Begin(game);
    OpenAndScroll<TrophyRoadWindow>(state, game, "TrophyRoadWindow/scrollRect");
}
BENCHMARK(ScrollTrophyRoad)->Unit(benchmark::kMillisecond);

// A configuration with four times as many modules as the game has.
LoadedConfig LoadLongConfig() {
    LoadedConfig loaded = LoadGameConfig();
    auto& modules =
        static_cast<SharedGameConfig&>(*std::const_pointer_cast<SharedConfigBase>(loaded.shared)).modulesConfig;
    const std::vector<ModuleSharedData> rows(modules.begin(), modules.end());
    for (int copy = 1; copy < 4; ++copy)
        for (ModuleSharedData row : rows) {
            row.templateId = ModuleTemplateId(Format("{0}_{1}", row.templateId.View(), copy));
            modules.Add(std::move(row));
        }
    return loaded;
}

void ScrollPlantWith300Blueprints(benchmark::State& state) {
    GameHost game{{.loadConfig = LoadLongConfig}};
    Begin(game);
    OfferPurchaseContent content;
    for (const ModuleSharedData& module : game.backend.Player().Config().modulesConfig)
        content.rewards.Add(Poly<PlayerRewardRoot>(BlueprintReward(module.templateId, 5)));
    game.backend.Connection().Purchase(Poly<BackendPurchaseContent>(content), {});
    game.Run(std::chrono::seconds(1));
    OpenAndScroll<ProcessingPlantWindow>(state, game, "ProcessingPlantWindow/blueprintSection/content/list");
}
BENCHMARK(ScrollPlantWith300Blueprints)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle

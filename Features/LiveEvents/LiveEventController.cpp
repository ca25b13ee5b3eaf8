#include "Features/LiveEvents/LiveEventController.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Tasks/TaskModel.h"
#include "UI/Notices/NotificationComposable.h"

namespace vettle {

Task<bool> LiveEventController::PrepareAsync() {
    const LiveEventAssets assets = Assets();
    std::vector<Task<bool>> loads;
    loads.push_back(LoadBundleAsync(assets.bundle.String()));
    if (!assets.reward.IsNull()) loads.push_back(LoadRewardAsync(assets.reward.String()));
    co_return std::ranges::count(co_await WhenAll(std::move(loads)), false) == 0;
}

Task<bool> LiveEventController::LoadBundleAsync(std::string key) {
    if (key.empty()) {
        LogError(Format("Event {0}: BundleAssetKey is not configured", ToText(id)));
        co_return false;
    }
    if (co_await game.assetLoader.TryDownloadDependenciesAsync(std::vector{key}) == LoadStatus::Failed) {
        LogError("The download of bundle " + key + " failed");
        co_return false;
    }
    _bundle = co_await game.assetLoader.LoadAsync<EventBundleStaticData>(key);
    co_return static_cast<bool>(_bundle);
}

Task<bool> LiveEventController::LoadRewardAsync(std::string key) {
    if (key.empty()) {
        LogError(Format("Event {0}: RewardAssetKey is not configured", ToText(id)));
        co_return false;
    }
    if (co_await game.assetLoader.TryDownloadDependenciesAsync(std::vector{key}) == LoadStatus::Failed) {
        LogError("The download of reward asset " + key + " failed");
        co_return false;
    }
    _reward = co_await game.assetLoader.LoadAsync<CurrencyStaticData>(key);
    co_return static_cast<bool>(_reward);
}

void LiveEventController::ShowCompletedTask(const TaskModelBase& task, const LocalizedText& eventName) const {
    game.notices.Push(task, game.localization.GetText(eventName));
}

} // namespace vettle

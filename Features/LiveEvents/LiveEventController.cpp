#include "Features/LiveEvents/LiveEventController.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Tasks/TaskModel.h"
#include "UI/Notices/NotificationComposable.h"

namespace vettle {

Task<bool> LiveEventController::PrepareAsync() {
    const LiveEventAssets assets = Assets(); // both load at the same time
    auto bundle = LoadAsync<EventBundleStaticData>(assets.bundle.String(), "BundleAssetKey", "bundle");
    if (!assets.reward.IsNull())
        _reward = co_await LoadAsync<CurrencyStaticData>(assets.reward.String(), "RewardAssetKey", "reward asset");
    _bundle = co_await std::move(bundle);
    co_return _bundle && (_reward || assets.reward.IsNull());
}

template <class Asset> Task<AssetReference<Asset>> LiveEventController::LoadAsync(std::string key, const char* keyName,
                                                                                  const char* assetName) {
    if (key.empty()) {
        LogError(Format("Event {0}: {1} is not configured", ToText(id), keyName));
        co_return {};
    }
    if (co_await game.assetLoader.TryDownloadDependenciesAsync(std::vector{key}) == LoadStatus::Failed) {
        LogError(Format("The download of {0} {1} failed", assetName, key));
        co_return {};
    }
    co_return co_await game.assetLoader.LoadAsync<Asset>(key);
}

void LiveEventController::ShowCompletedTask(const TaskModelBase& task, const LocalizedText& eventName) const {
    game.notices.Push(task, game.localization.GetText(eventName));
}

} // namespace vettle

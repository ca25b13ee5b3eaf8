#include "Services/Assets/AssetLoaderService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/NodeTemplate.h"

namespace vettle {

void AssetLoaderService::AddDefaultTemplate(const ViewKey& view) {
    if (!view.kind.make || _catalogue.Has(view.key, typeid(Node))) return;
    _catalogue.Add(view.key, typeid(Node), [kind = view.kind] { return std::make_shared<NodeTemplate>(kind); });
}

Task<AssetContentResponse> AssetLoaderService::GetResourcesInformationAsync(std::vector<std::string> keys,
                                                                            CancelToken token) {
    const std::int64_t bytes = co_await _catalogue.MissingBytesAsync(std::move(keys)).With(std::move(token));
    co_return AssetContentResponse{BytesToMegabytes(bytes), bytes == 0};
}

Task<LoadStatus> AssetLoaderService::TryDownloadDependenciesAsync(std::shared_ptr<AssetLoadingParameters> parameters,
                                                                  CancelToken token) {
    const LoadHandle download = _catalogue.Download(parameters->assetKeys);
    while (!download->IsDone()) {
        parameters->SetConnectionStatus(download->status);
        parameters->UpdateDownloadingProgress(BytesToMegabytes(download->DownloadedBytes()));
        co_await NextFrame().With(token);
    }
    co_return download->status;
}

Task<LoadStatus> AssetLoaderService::TryDownloadDependenciesAsync(std::vector<std::string> keys, CancelToken token) {
    const LoadHandle download = _catalogue.Download(keys);
    const auto finished = co_await download->finished.Result().With(std::move(token)).Try();
    co_return finished ? download->status : LoadStatus::Failed;
}

Task<bool> AssetLoaderService::DownloadAsync(std::vector<std::string> keys, CancelToken token) {
    const AssetContentResponse missing = co_await GetResourcesInformationAsync(keys, token);
    if (missing.isCached) co_return true;
    const auto parameters = std::make_shared<AssetLoadingParameters>(std::move(keys));
    co_return co_await TryDownloadDependenciesAsync(parameters, std::move(token)) == LoadStatus::Succeeded;
}

Task<> AssetLoaderService::CleanUnusedCacheAsync() {
    if (std::exchange(_isCleanUnusedCacheInProgress, true)) co_return;
    try {
        co_await _catalogue.CleanUpAsync();
    } catch (const std::exception& error) {
        LogError(std::string("[AssetLoaderService] Error during cache cleanup: ") + error.what());
    }
    _isCleanUnusedCacheInProgress = false;
}

} // namespace vettle

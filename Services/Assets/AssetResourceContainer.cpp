#include "Services/Assets/AssetResourceContainer.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Records/Table.h"
#include "Services/Assets/AssetLoaderService.h"

namespace vettle {

Task<> IResourceProvider::LoadAsync(AssetLoaderService&) { co_return; }

void IAssetResourceContainer::LogMissing(const std::type_info& type) {
    LogError("[ResourceContainer] provider not found, type: " + NameOf(type));
}

Task<> AssetResourceContainer::LoadAllAsync(AssetLoaderService& assetLoader) {
    if (_isLoaded) co_return;
    const Stopwatch stopwatch;
    std::vector<Task<>> loads;
    for (const auto& provider : _inOrder) loads.push_back(provider->LoadAsync(assetLoader));
    const std::size_t amount = loads.size();
    co_await WhenAll(std::move(loads));
    _isLoaded = true;
    LogInfo("[ResourceContainer] Load all containers finished in " + std::to_string(stopwatch.ElapsedMilliseconds()) +
            " ms, containers amount: " + std::to_string(amount));
}

IResourceProvider* AssetResourceContainer::FindResourceProvider(std::type_index type) const {
    const auto provider = _providers.find(type);
    return provider == _providers.end() ? nullptr : provider->second;
}

} // namespace vettle

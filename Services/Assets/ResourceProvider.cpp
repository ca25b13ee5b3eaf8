#include "Services/Assets/ResourceProvider.h"

#include "Platform/Engine/Core/Waits.h"

namespace vettle {

Task<> LoadAllAsync(ByWaiter, std::vector<ResourceSlot*> slots, AssetLoaderService& assetLoader) {
    std::vector<Task<>> loads;
    for (ResourceSlot* slot : slots) loads.push_back(slot->LoadAsync(assetLoader));
    co_await WhenAll(std::move(loads));
}

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class AssetLoaderService;

// A group of assets that are loaded together before they are needed.
struct IResourceProvider : Service {
    virtual ~IResourceProvider() = default;
    virtual Task<> LoadAsync(AssetLoaderService& assetLoader); // by default, there is nothing to load
};

class IAssetResourceContainer : public Service {
public:
    virtual ~IAssetResourceContainer() = default;
    virtual Task<> LoadAllAsync(AssetLoaderService&) { return Loop::Current().NextFrameStart(); }

    // Finds a provider by the interface under which it is registered. Returns null and logs an error if there is none.
    template <std::derived_from<IResourceProvider> T> T* GetResourceProvider() const {
        IResourceProvider* const provider = FindResourceProvider(typeid(T));
        if (!provider) LogMissing(typeid(T));
        return static_cast<T*>(provider);
    }

private:
    static void LogMissing(const std::type_info& type);
    virtual IResourceProvider* FindResourceProvider(std::type_index type) const = 0;
};

} // namespace vettle

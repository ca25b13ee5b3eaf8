// A resource provider lists its assets as members:
//
//     class ColorsResourceProvider : public ResourceProvider<> {
//     public:
//         Resource<ColorStaticData> colorStaticData{this};
//     };
#pragma once

#include "Platform/Records/TypeOf.h"
#include "Platform/Values/OrderedMap.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

class ResourceSlot : public Service {
public:
    virtual ~ResourceSlot() = default;
    virtual Task<> LoadAsync(AssetLoaderService& assetLoader) = 0;
};

struct ResourceSlots {
    std::vector<ResourceSlot*> slots;
};
// Loads all slots at the same time.
Task<> LoadAllAsync(ByWaiter, std::vector<ResourceSlot*> slots, AssetLoaderService& assetLoader);

template <std::derived_from<IResourceProvider> Interface = IResourceProvider>
class ResourceProvider : public Interface, public ResourceSlots {
public:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override { return LoadAllAsync({}, slots, assetLoader); }
};

// An asset that stays loaded as long as its provider exists. If it is `Required` and missing, loading throws.
template <class T> class Resource : public ResourceSlot {
public:
    explicit Resource(ResourceSlots* provider, std::string key = TypeName<T>(), Need need = Required)
        : _key(std::move(key)), _need(need) {
        provider->slots.push_back(this);
    }

    explicit operator bool() const { return static_cast<bool>(_asset); }
    const T& operator*() const { return _asset.Asset(); }
    const T* operator->() const { return &_asset.Asset(); }
    const AssetReference<T>& Reference() const { return _asset; }

private:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override {
        _asset = co_await assetLoader.LoadAsync<T>(_key);
        if (!_asset && _need == Required) throw std::runtime_error("the game needs the asset " + _key);
    }

    const std::string _key;
    const Need _need;
    AssetReference<T> _asset;
};

// All records of one type of static data, by name.
template <class T> class ResourceTable : private Resource<OrderedMap<Text, T>> {
public:
    explicit ResourceTable(ResourceSlots* provider) : Resource<OrderedMap<Text, T>>(provider, TypeName<T>()) {}

    const T* Find(const Text& name) const { return *this ? (**this).Find(name) : nullptr; } // null: no such record
};

} // namespace vettle

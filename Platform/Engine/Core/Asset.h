// Loaded assets of the catalogue, and references that keep them loaded.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class Node;

// A record, an audio clip or the template of a node tree. Never changes after loading.
class LoadedAsset {
public:
    virtual ~LoadedAsset() = default;
    // For a template: a node of its class that is never part of the scene and only serves to look up components.
    // Otherwise null.
    virtual const Node* Prototype() const { return nullptr; }
};

template <class T> class RecordAsset : public LoadedAsset {
public:
    explicit RecordAsset(T record) : record(std::move(record)) {}
    const T record;
};

// Returns null if the asset has another type, or is a template without that component.
template <class T, class Tree = Node> const T* AssetAs(const LoadedAsset& asset) {
    if constexpr (std::derived_from<T, LoadedAsset>)
        return dynamic_cast<const T*>(&asset);
    else if constexpr (std::derived_from<T, FlowOwner>) {
        const Tree* prototype = asset.Prototype();
        return prototype ? prototype->template Find<T>() : nullptr;
    } else {
        const auto* found = dynamic_cast<const RecordAsset<T>*>(&asset);
        return found ? &found->record : nullptr;
    }
}

enum class LoadStatus { None = 0, Succeeded = 1, Failed = 2 }; // None: still running

// One load or download. The catalogue forgets it when the last handle is gone.
class AssetLoad {
public:
    bool IsDone() const { return status != LoadStatus::None; }
    std::int64_t DownloadedBytes() const;

    LoadStatus status = LoadStatus::None;
    std::shared_ptr<const LoadedAsset> asset; // set if the load succeeded
    std::int64_t totalBytes = 0;
    Duration start, length;
    Completion<> finished; // completes after a failure too
};
using LoadHandle = std::shared_ptr<const AssetLoad>;

// Keeps its asset loaded. Empty if the load failed or the asset has another type.
template <class T> class AssetReference {
public:
    AssetReference() = default;
    explicit AssetReference(LoadHandle load) : _load(std::move(load)) {
        if (_load && _load->asset) _asset = AssetAs<T>(*_load->asset);
        if (!_asset) _load = nullptr;
    }
    AssetReference(AssetReference&& other) noexcept
        : _load(std::move(other._load)), _asset(std::exchange(other._asset, nullptr)) {}
    AssetReference& operator=(AssetReference other) noexcept {
        std::swap(_load, other._load);
        std::swap(_asset, other._asset);
        return *this;
    }

    explicit operator bool() const { return _asset != nullptr; }
    const T& Asset() const { return *_asset; }
    const T* operator->() const { return _asset; }
    // Keeps the asset loaded after this reference is gone.
    const LoadHandle& Load() const { return _load; }
    std::shared_ptr<const T> Share() const { return {_load, _asset}; } // the same, with access to the asset
    void Release() { *this = {}; }

private:
    LoadHandle _load;
    const T* _asset = nullptr;
};

} // namespace vettle

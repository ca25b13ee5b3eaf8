#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/View.h"
#include "Services/Assets/AssetLoadingParameters.h"

namespace vettle {

// A view's class, and the asset that shows it: the one that the catalogue has under that key, else the class's own
// template. So a new view needs no entry there. Without a class, only the catalogue knows it.
struct ViewKey {
    NodeKind kind;
    std::string key;

    template <std::derived_from<Node> T> static ViewKey Of(std::string key = {}) {
        const NodeKind kind = NodeKind::Of<T>();
        return {kind, key.empty() ? std::string(kind.name) : std::move(key)};
    }
};

// Loads assets by key. Who asked for one keeps the reference for as long as the asset is used; the last one to go
// unloads it.
class AssetLoaderService : public Service {
public:
    explicit AssetLoaderService(Catalogue& catalogue) : _catalogue(catalogue) {}

    template <class T> bool Has(const std::string& key) const { return _catalogue.Has(key, typeid(T)); }
    bool HasTemplate(const std::string& key) const { return Has<Node>(key); }
    // The reference is empty when that fails, and the log says why.
    template <class T> Task<AssetReference<T>> LoadAsync(std::string key) {
        return _catalogue.LoadAsync<T>(std::move(key));
    }
    template <class Base> Task<AssetReference<Base>> LoadAsync(ViewKey view) {
        AddOwnTemplate(view);
        return _catalogue.LoadAsync<Base>(std::move(view.key));
    }
    template <class T> AssetReference<T> LoadNow(const std::string& key) { return _catalogue.LoadNow<T>(key); }
    // All that carry the label. They stay loaded for good.
    template <class T> Task<std::vector<const T*>> LoadAssetsByLabel(std::string label) {
        return _catalogue.LoadByLabelAsync<T>(std::move(label));
    }

    // What the player has not got yet of these keys and labels.
    Task<AssetContentResponse> GetResourcesInformationAsync(std::vector<std::string> keys, CancelToken token = {});
    // With its progress. Throws when it is cancelled.
    Task<LoadStatus> TryDownloadDependenciesAsync(std::shared_ptr<AssetLoadingParameters> parameters,
                                                  CancelToken token = {});
    // Behind the player's back: whatever goes wrong, it has failed and no more.
    Task<LoadStatus> TryDownloadDependenciesAsync(std::vector<std::string> keys, CancelToken token = {});
    // Whether all of it is there in the end. Throws when it is cancelled.
    Task<bool> DownloadAsync(std::vector<std::string> keys, CancelToken token = {});
    Task<> CleanUnusedCacheAsync();

private:
    void AddOwnTemplate(const ViewKey& view);

    Catalogue& _catalogue;
    bool _isCleanUnusedCacheInProgress = false;
};

} // namespace vettle

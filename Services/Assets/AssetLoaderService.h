#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/View.h"
#include "Services/Assets/AssetLoadingParameters.h"

namespace vettle {

// A view's class and the key of its template. If the catalogue has no template with this key, the class creates its
// own, so a new view needs no entry in the catalogue. Without a class, only the catalogue is used.
struct ViewKey {
    NodeKind kind;
    std::string key;

    template <std::derived_from<Node> T> static ViewKey Of(std::string key = {}) {
        const NodeKind kind = NodeKind::Of<T>();
        return {kind, key.empty() ? std::string(kind.name) : std::move(key)};
    }
};

// Loads assets by key. An asset stays loaded as long as a reference to it exists.
class AssetLoaderService : public Service {
public:
    explicit AssetLoaderService(Catalogue& catalogue) : _catalogue(catalogue) {}

    template <class T> bool Has(const std::string& key) const { return _catalogue.Has(key, typeid(T)); }
    bool HasTemplate(const std::string& key) const { return Has<Node>(key); }
    // If loading fails, the reference is empty and the reason is logged.
    template <class T> Task<AssetReference<T>> LoadAsync(std::string key) {
        return _catalogue.LoadAsync<T>(std::move(key));
    }
    template <class Base> Task<AssetReference<Base>> LoadAsync(ViewKey view) {
        AddDefaultTemplate(view);
        return _catalogue.LoadAsync<Base>(std::move(view.key));
    }
    template <class T> AssetReference<T> LoadNow(const std::string& key) { return _catalogue.LoadNow<T>(key); }
    // Loads all assets with this label. They are never unloaded.
    template <class T> Task<std::vector<const T*>> LoadAssetsByLabel(std::string label) {
        return _catalogue.LoadByLabelAsync<T>(std::move(label));
    }

    // The size of the assets with these keys or labels that are not on the device yet.
    Task<AssetContentResponse> GetResourcesInformationAsync(std::vector<std::string> keys, CancelToken token = {});
    // Downloads the assets and reports the progress to `parameters`. Throws if it is cancelled.
    Task<LoadStatus> TryDownloadDependenciesAsync(std::shared_ptr<AssetLoadingParameters> parameters,
                                                  CancelToken token = {});
    // Downloads the assets in the background. Returns `Failed` for any error, also if it is cancelled.
    Task<LoadStatus> TryDownloadDependenciesAsync(std::vector<std::string> keys, CancelToken token = {});
    // Returns whether all assets are on the device afterwards. Throws if it is cancelled.
    Task<bool> DownloadAsync(std::vector<std::string> keys, CancelToken token = {});
    Task<> CleanUnusedCacheAsync();

private:
    void AddDefaultTemplate(const ViewKey& view);

    Catalogue& _catalogue;
    bool _isCleanUnusedCacheInProgress = false;
};

} // namespace vettle

#pragma once

#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

// Owns all resource providers. The loading screen loads them once, all at the same time.
class AssetResourceContainer : public IAssetResourceContainer {
public:
    template <class Provider, class Interface = Provider> void Register() {
        if (!_providers.try_emplace(typeid(Interface), nullptr).second)
            throw std::logic_error("two resource providers have the same interface");
        _providers[typeid(Interface)] = _inOrder.emplace_back(std::make_unique<Provider>()).get();
    }

    Task<> LoadAllAsync(AssetLoaderService& assetLoader) override; // can be called again after a failure

private:
    IResourceProvider* FindResourceProvider(std::type_index type) const override;

    std::vector<std::unique_ptr<IResourceProvider>> _inOrder;
    std::unordered_map<std::type_index, IResourceProvider*> _providers;
    bool _isLoaded = false;
};

} // namespace vettle

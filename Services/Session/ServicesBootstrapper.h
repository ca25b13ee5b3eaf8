#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class IAssetResourceContainer;

// A service that holds assets for as long as the game is not reloaded.
struct IResourceUser {
    virtual ~IResourceUser() = default;
    virtual void Retain(IAssetResourceContainer& resourceContainer) = 0;
    virtual void Release() = 0;
};

// A service that forgets the last session when the game reloads.
struct IResettable {
    virtual ~IResettable() = default;
    virtual void ResetState() = 0;
};

// Owns the services of the game and walks over them in the order of their creation, which for `ReleaseResources` too is
// from the first to the last. What one of them throws is logged, and the walk goes on.
class ServicesBootstrapper {
public:
    explicit ServicesBootstrapper(IAssetResourceContainer& resourceContainer) : _resourceContainer(resourceContainer) {}
    ServicesBootstrapper(const ServicesBootstrapper&) = delete;
    ~ServicesBootstrapper();

    template <std::derived_from<Service> T, class... Args> T& Create(Args&&... args) {
        auto service = std::make_shared<T>(std::forward<Args>(args)...);
        _services.push_back(service);
        if constexpr (std::derived_from<T, IResourceUser>) _resourceUsers.push_back(service.get());
        if constexpr (std::derived_from<T, IResettable>) _resettables.push_back(service.get());
        return *service;
    }

    void RetainResources() const;
    void ReleaseResources() const;
    void ResetServices() const;

private:
    IAssetResourceContainer& _resourceContainer;
    std::vector<std::shared_ptr<void>> _services;
    std::vector<IResourceUser*> _resourceUsers;
    std::vector<IResettable*> _resettables;
};

} // namespace vettle

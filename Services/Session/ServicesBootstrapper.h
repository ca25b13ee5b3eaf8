#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class IAssetResourceContainer;

// A service that uses assets until the game reloads.
struct IResourceUser {
    virtual ~IResourceUser() = default;
    virtual void Retain(IAssetResourceContainer& resourceContainer) = 0;
    virtual void Release() = 0;
};

// A service that clears the data of the last session when the game reloads.
struct IResettable {
    virtual ~IResettable() = default;
    virtual void ResetState() = 0;
};

// Creates and owns the services of the game. All functions call the services in the order of their creation, even
// `ReleaseResources`. If one throws, the error is logged and the others are still called.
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

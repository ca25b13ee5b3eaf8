#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// The assets of one subject, loaded together before they are needed.
struct IResourceProvider : Service {
    virtual ~IResourceProvider() = default;
};

class IAssetResourceContainer : public Service {
public:
    virtual ~IAssetResourceContainer() = default;

    // By the interface under which it is registered; none when there is no such provider.
    template <std::derived_from<IResourceProvider> T> T* GetResourceProvider() const {
        return static_cast<T*>(FindResourceProvider(typeid(T)));
    }

private:
    virtual IResourceProvider* FindResourceProvider(std::type_index type) const = 0;
};

} // namespace vettle

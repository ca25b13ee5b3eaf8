#pragma once

#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

struct NoResources : IAssetResourceContainer {
    IResourceProvider* FindResourceProvider(std::type_index) const override { return nullptr; }
};

} // namespace vettle

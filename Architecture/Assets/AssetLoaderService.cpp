#include "Architecture/Assets/AssetLoaderService.h"

#include "Platform/Engine/UI/NodeTemplate.h"

namespace vettle {

void AssetLoaderService::AddOwnTemplate(const ViewKey& view) {
    if (_catalogue.Has(view.key, typeid(Node))) return;
    _catalogue.Add(view.key, typeid(Node), [kind = view.kind] { return std::make_shared<NodeTemplate>(kind); });
}

} // namespace vettle

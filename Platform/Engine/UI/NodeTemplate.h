// A tree as an asset: the catalogue gives the template, and each instance is built afresh from its class.
#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class NodeTemplate : public LoadedAsset {
public:
    explicit NodeTemplate(NodeKind kind) : _kind(kind), _prototype(kind.make()) {}
    const Node* Prototype() const override { return _prototype.get(); }

    // Without a parent it stands in the active scene.
    Node& Instantiate(Node* parent = nullptr) const;

private:
    NodeKind _kind;
    std::unique_ptr<Node> _prototype;
};

template <std::derived_from<Node> T>
void AddTemplate(Catalogue& catalogue, std::string key, std::vector<std::string> labels = {}) {
    catalogue.Add(
        std::move(key), typeid(Node), [] { return std::make_shared<NodeTemplate>(NodeKind::Of<T>()); },
        std::move(labels));
}

template <class T> T& Instantiate(const AssetReference<T>& reference, Node& parent) {
    const auto& asset = dynamic_cast<const NodeTemplate&>(*reference.Load()->asset);
    return *asset.Instantiate(&parent).template Find<T>();
}

} // namespace vettle

// A node tree as an asset of the catalogue. Each instance is built from its class.
#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class NodeTemplate : public LoadedAsset {
public:
    explicit NodeTemplate(NodeKind kind, std::string layout = {})
        : _kind(kind), _layout(std::move(layout)), _prototype(kind.make()) {}
    const Node* Prototype() const override { return _prototype.get(); }
    const NodeKind& Kind() const { return _kind; }

    // Without a parent, the instance becomes a child of the active scene.
    Node& Instantiate(Node* parent = nullptr) const;

private:
    NodeKind _kind;
    std::string _layout; // takes precedence over the layout of the class
    std::unique_ptr<Node> _prototype;
};

// Several templates can have the same class. Each one has its own layout, which is named like its key, such as
// "MapEpisode/Junkyard". It takes precedence over the layout of the class.
template <std::derived_from<Node> T>
void AddTemplate(Catalogue& catalogue, std::string key, std::vector<std::string> labels = {}) {
    catalogue.Add(
        key, typeid(Node), [key] { return std::make_shared<NodeTemplate>(NodeKind::Of<T>(), key); }, std::move(labels));
}

// Adds a template for each class, with the name of the class as its key.
template <class... Views> void AddTemplates(Catalogue& catalogue) {
    (AddTemplate<Views>(catalogue, std::string(NodeKind::Of<Views>().name)), ...);
}

template <class T> T& Instantiate(const AssetReference<T>& reference, Node& parent) {
    const auto& asset = dynamic_cast<const NodeTemplate&>(*reference.Load()->asset);
    return *asset.Instantiate(&parent).template Find<T>();
}

} // namespace vettle

// A tree as an asset: the catalogue gives the template, and each instance is built afresh from its class.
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

    // Without a parent it stands in the active scene.
    Node& Instantiate(Node* parent = nullptr) const;

private:
    NodeKind _kind;
    std::string _layout; // of its own, which wins over that of the class
    std::unique_ptr<Node> _prototype;
};

// Many templates may be of one class: each has the layout that is named like its key, "MapEpisode/Junkyard", and below
// that the one of the class.
template <std::derived_from<Node> T>
void AddTemplate(Catalogue& catalogue, std::string key, std::vector<std::string> labels = {}) {
    catalogue.Add(
        key, typeid(Node), [key] { return std::make_shared<NodeTemplate>(NodeKind::Of<T>(), key); }, std::move(labels));
}

// Under the names of their classes.
template <class... Views> void AddTemplates(Catalogue& catalogue) {
    (AddTemplate<Views>(catalogue, std::string(NodeKind::Of<Views>().name)), ...);
}

template <class T> T& Instantiate(const AssetReference<T>& reference, Node& parent) {
    const auto& asset = dynamic_cast<const NodeTemplate&>(*reference.Load()->asset);
    return *asset.Instantiate(&parent).template Find<T>();
}

} // namespace vettle

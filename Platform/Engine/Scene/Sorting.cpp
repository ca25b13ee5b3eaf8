#include "Platform/Engine/Scene/Sorting.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Sorting::Sorting(Node& node) : Attachment(node) { node._sorting = this; }
Sorting::~Sorting() {
    if (Owner()._sorting == this) Owner()._sorting = nullptr;
}

void SetSorting(Node& node, SortingLayer layer, int order) {
    Sorting& sorting = node.GetSorting() ? *node.GetSorting() : node.Attach<SortingGroup>();
    sorting.overridesSorting = true;
    sorting.isRelative = false;
    sorting.layer = layer;
    sorting.order = order;
}

Canvas::Canvas(Node& node, CanvasMode mode) : Sorting(node), mode(mode) {
    layer = SortingLayer::UI;
    const bool isRoot = !node.Parent() || !Nearest(*node.Parent());
    overridesSorting = isRoot || mode == CanvasMode::Overlay;
    if (isRoot) node.SetSize(Screen::Current().CanvasSize());
}

Canvas& Canvas::Root(const Node& node) {
    Canvas* root = nullptr;
    for (const Node* above = &node; above; above = above->Parent())
        if (Canvas* const canvas = above->Find<Canvas>()) root = canvas;
    if (!root) throw std::logic_error(node.name + " stands under no canvas");
    return *root;
}

} // namespace vettle

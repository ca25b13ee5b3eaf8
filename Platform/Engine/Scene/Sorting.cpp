#include "Platform/Engine/Scene/Sorting.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr std::array<std::string_view, 7> kLayerNames{"Default", "Background", "Unit",    "Effects",
                                                      "UI",      "Popup",      "Tutorial"};

std::string_view NameOf(SortingLayer layer) { return kLayerNames.at(static_cast<std::size_t>(layer)); }

SortingLayer ToSortingLayer(std::string_view name) {
    const auto found = std::ranges::find(kLayerNames, name);
    return found == kLayerNames.end() ? SortingLayer::Default : static_cast<SortingLayer>(found - kLayerNames.begin());
}

Sorting::Sorting(Node& node) : Attachment(node) { node._sorting = this; }
Sorting::~Sorting() {
    if (Owner()._sorting == this) Owner()._sorting = nullptr;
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

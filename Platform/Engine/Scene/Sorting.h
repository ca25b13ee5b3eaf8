// The drawing order: by layer, then by `order`, then by position in the tree.
#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(SortingLayer, Default, Background, Unit, Effects, UI, Popup, Tutorial); // from back to front

// Draws a node and all nodes below it together, at their own position in the drawing order. Without `overridesSorting`,
// the parent's position applies.
class Sorting : public Attachment {
public:
    explicit Sorting(Node& node);
    ~Sorting() override;

    Watched<bool> overridesSorting{true};
    Watched<bool> isRelative; // keeps the layer of the surrounding sorting and adds `order` to its order
    Watched<SortingLayer> layer{SortingLayer::Default};
    Watched<int> order;
};

class SortingGroup : public Sorting {
    using Sorting::Sorting;
};

// Gives the node its own position in the drawing order.
void SetSorting(Node& node, SortingLayer layer, int order);

enum class CanvasMode { Camera, Overlay }; // overlays are in front of everything else and receive touches first

// Contains widgets. Its size in units is at least `Screen::referenceSize`. Nodes outside a canvas are in the world,
// which the main camera shows.
class Canvas : public Sorting {
public:
    explicit Canvas(Node& node, CanvasMode mode = CanvasMode::Camera);

    Watched<CanvasMode> mode;

    bool IsRoot() const { return &Root(Owner()) == this; }
    static Canvas* Nearest(const Node& node) { return node.FindAbove<Canvas>(); }
    static Canvas& Root(const Node& node); // throws if the node is not on a canvas
};

} // namespace vettle

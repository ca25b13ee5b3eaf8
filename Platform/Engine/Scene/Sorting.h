// What is drawn over what: by layer, then by order, then by place in the tree.
#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(SortingLayer, Default, Background, Unit, Effects, UI, Popup, Tutorial); // from the back

// Draws a node and all below it as one, at a place of its own. Without `overridesSorting` it stays where its parent is.
class Sorting : public Attachment {
public:
    explicit Sorting(Node& node);
    ~Sorting() override;

    Watched<bool> overridesSorting{true};
    Watched<bool> isRelative; // stays in the layer of what holds it, and its order counts from there
    Watched<SortingLayer> layer{SortingLayer::Default};
    Watched<int> order;
};

class SortingGroup : public Sorting {
    using Sorting::Sorting;
};

// Takes a node out of its parent's picture, to a place of its own.
void SetSorting(Node& node, SortingLayer layer, int order);

enum class CanvasMode { Camera, Overlay }; // overlays stand over everything else and catch touches first

// Holds widgets: one unit is one of 1080 on the screen's height. What stands under no canvas is seen by the main
// camera.
class Canvas : public Sorting {
public:
    explicit Canvas(Node& node, CanvasMode mode = CanvasMode::Camera);

    Watched<CanvasMode> mode;

    bool IsRoot() const { return &Root(Owner()) == this; }
    static Canvas* Nearest(const Node& node) { return node.FindAbove<Canvas>(); }
    static Canvas& Root(const Node& node); // of a node that stands under a canvas
};

} // namespace vettle

// Builds node trees from their classes and layouts.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

struct PartGroup : View { // contains the nodes of a part list
    PartGroup();
};

class Builder {
public:
    // Builds the tree without calling its hooks. The caller calls `CallCreationHooks` when the whole tree exists.
    // `layout` takes precedence over the layout of the class.
    static Node& Assemble(const NodeKind& kind, Node& parent, std::string name, LayoutScope scope,
                          std::string_view layout = {});
    static void CallCreationHooks(Node& node); // calls `OnCreated` and `OnEnabled` in the whole tree

private:
    friend class LayoutCheck;

    static bool HasParts(const View& view);
    using OwnLayouts = std::vector<std::shared_ptr<const LayoutFile>>; // the first one takes precedence
    static void BuildParts(View& view, const LayoutScope& scope, const OwnLayouts& layouts);
    static void AddLayoutNodes(View& view, const LayoutScope& scope, const LayoutFile& layout);
    static NodeKind KindOf(std::string_view name);
    // Returns null if the entry adds no node.
    static Node* Add(const LayoutEntry& entry, View& view, const LayoutScope& scope, const LayoutFile& layout);
    static bool MoveInto(const View& view, const std::string& part, const std::string& holder);
    static void Apply(Node& node, const LayoutScope& scope);
    [[noreturn]] static void ThrowUnknownProperty(const std::string& property, const View* view);
    static void ArrangeByDefault(View& view, bool isOutermost);
    static void MoveToFrameEdge(View& view);
};

} // namespace vettle

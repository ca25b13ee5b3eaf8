// Turns kinds of nodes into trees, with their layouts.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

struct PartGroup : View { // holds a list of parts
    PartGroup();
};

class Builder {
public:
    // Without its hooks: whoever began to build runs them when the whole tree is there.
    // `layout` is over that of the class.
    static Node& Assemble(const NodeKind& kind, Node& parent, std::string name, LayoutScope scope,
                          std::string_view layout = {});
    static void Wake(Node& node); // created and enabled

private:
    static bool HasParts(const View& view);
    using OwnLayouts = std::vector<std::shared_ptr<const LayoutFile>>; // from the one that wins
    static void BuildParts(View& view, const LayoutScope& scope, const OwnLayouts& layouts);
    static void Decorate(View& view, const LayoutScope& scope, const LayoutFile& layout);
    static Node& Add(const NodeKind& kind, View& view, const std::string& path, const LayoutScope& scope);
    static void MoveInto(const View& view, const std::string& part, const std::string& holder);
    static void Apply(Node& node, const LayoutScope& scope);
    static void ArrangeByDefault(View& view, bool isOutermost);
    static void HangOnFrame(View& view);
};

} // namespace vettle

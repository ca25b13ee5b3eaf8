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
    friend class LayoutCheck;

    static bool HasParts(const View& view);
    using OwnLayouts = std::vector<std::shared_ptr<const LayoutFile>>; // from the one that wins
    static void BuildParts(View& view, const LayoutScope& scope, const OwnLayouts& layouts);
    static void Decorate(View& view, const LayoutScope& scope, const LayoutFile& layout);
    static NodeKind KindOf(std::string_view name);
    // Null for an entry that adds nothing.
    static Node* Add(const LayoutEntry& entry, View& view, const LayoutScope& scope, const LayoutFile& layout);
    static bool MoveInto(const View& view, const std::string& part, const std::string& holder);
    static void Apply(Node& node, const LayoutScope& scope);
    [[noreturn]] static void FailToFind(const std::string& property, const View* view);
    static void ArrangeByDefault(View& view, bool isOutermost);
    static void HangOnFrame(View& view);
};

} // namespace vettle

#include "Platform/Engine/UI/LayoutGroup.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Vector2 SizeInLayout(Node& child, float maxWidth) {
    const Vector2 told = child.layoutSize;
    if (told.x > 0 && told.y > 0) return told;
    const Vector2 wanted = child.PreferredSize(told.x > 0 ? told.x : maxWidth);
    return {told.x > 0 ? told.x : wanted.x, told.y > 0 ? told.y : wanted.y};
}

LayoutGroup::LayoutGroup(Node& node, Arrange arrange) : Attachment(node), arrange(arrange) { node._layoutGroup = this; }
LayoutGroup::~LayoutGroup() {
    if (Owner()._layoutGroup == this) Owner()._layoutGroup = nullptr;
}

std::vector<Node*> LayoutGroup::Members() const {
    std::vector<Node*> members = Owner().Children();
    std::erase_if(members, [](const Node* child) { return !child->IsActiveSelf() || child->ignoresLayout; });
    return members;
}

// A row is one line, a column is a line for each child.
std::vector<LayoutGroup::Line> LayoutGroup::BreakLines(float maxWidth) const {
    const std::vector<Node*> members = Members();
    Vector2 common = cell;
    std::vector<Vector2> sizes;
    for (Node* child : members) {
        sizes.push_back(SizeInLayout(*child, maxWidth));
        if (arrange == Arrange::Grid && cell == Vector2())
            common = {std::max(common.x, sizes.back().x), std::max(common.y, sizes.back().y)};
    }
    std::vector<Line> lines;
    for (std::size_t i = 0; i < members.size(); ++i) {
        const Vector2 size = arrange == Arrange::Grid ? common : sizes[i];
        const auto inLine = static_cast<int>(lines.empty() ? 0 : lines.back().nodes.size());
        const bool isFull = inLine > 0 && lines.back().size.x + spacing->x + size.x > maxWidth + 0.5f;
        const bool breaks = arrange == Arrange::Column || (arrange == Arrange::Flow && isFull) ||
                            (arrange == Arrange::Grid && (columns > 0 ? inLine == columns : isFull));
        if (lines.empty() || breaks) lines.emplace_back();
        Line& line = lines.back();
        line.size = {line.size.x + size.x + (line.nodes.empty() ? 0 : spacing->x), std::max(line.size.y, size.y)};
        line.nodes.push_back(members[i]);
        line.sizes.push_back(size);
    }
    return lines;
}

Vector2 LayoutGroup::Total(const std::vector<Line>& lines) const {
    Vector2 total{0, lines.empty() ? 0 : spacing->y * static_cast<float>(lines.size() - 1)};
    for (const Line& line : lines) total = {std::max(total.x, line.size.x), total.y + line.size.y};
    return total;
}

Vector2 LayoutGroup::Measure(float maxWidth) {
    const Vector2 size = Total(BreakLines(maxWidth - 2 * padding->x)) + padding.Get() * 2;
    return {std::max(size.x, minWidth.Get()), size.y};
}

void LayoutGroup::Place() {
    if (!enabled) return;
    Node& node = Owner();
    if (fitsWidth || fitsHeight) {
        const Vector2 now = node.Size();
        const Vector2 wanted = Measure(fitsWidth ? maxWidth.Get() : now.x);
        node.SetSize({fitsWidth ? wanted.x : now.x, fitsHeight ? wanted.y : now.y});
    }
    const Vector2 room = node.Size() - padding.Get() * 2;
    const std::vector<Line> lines = BreakLines(room.x);
    const Vector2 total = Total(lines);
    const Box around = node.Rectangle();
    float top = around.max.y - padding->y - (room.y - total.y) * (1 - align->y);
    for (const Line& line : lines) {
        float left = around.min.x + padding->x + (room.x - line.size.x) * align->x;
        for (std::size_t i = 0; i < line.nodes.size(); ++i) {
            Node& child = *line.nodes[i];
            Vector2 size = line.sizes[i];
            if (stretches && arrange == Arrange::Column) {
                size.x = room.x;
                left = around.min.x + padding->x;
            }
            if (stretches && arrange == Arrange::Row) size.y = room.y;
            child.SetSize(size);
            const float below = stretches && arrange == Arrange::Row ? 0 : (line.size.y - size.y) / 2;
            const float bottom =
                (stretches && arrange == Arrange::Row ? around.min.y + padding->y : top - line.size.y) + below;
            child.SetLocalPosition(Vector2{left, bottom} + size * child.pivot);
            left += size.x + spacing->x;
        }
        top -= line.size.y + spacing->y;
    }
}

void RebuildNow(Node& node) {
    if (!node.IsActiveSelf()) return;
    if (LayoutGroup* const group = node.GetLayoutGroup()) group->Place();
    for (int i = 0; i < node.ChildCount(); ++i) RebuildNow(node.Child(i));
}

} // namespace vettle

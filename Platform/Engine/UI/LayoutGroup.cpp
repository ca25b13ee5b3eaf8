#include "Platform/Engine/UI/LayoutGroup.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Vector2 SizeInLayout(Node& child, float maxWidth) {
    const Vector2 fixedSize = child.layoutSize;
    if (fixedSize.x > 0 && fixedSize.y > 0) return fixedSize;
    const Vector2 neededSize = child.PreferredSize(fixedSize.x > 0 ? fixedSize.x : maxWidth);
    return {fixedSize.x > 0 ? fixedSize.x : neededSize.x, fixedSize.y > 0 ? fixedSize.y : neededSize.y};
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

// In a grid, all members have the size `cell`, or by default the size of the largest one.
std::vector<Vector2> LayoutGroup::MeasureMembers(const std::vector<Node*>& members, float maxWidth) const {
    std::vector<Vector2> sizes;
    Vector2 largest;
    for (Node* member : members) {
        const Vector2 size = sizes.emplace_back(SizeInLayout(*member, maxWidth));
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    if (arrange == Arrange::Grid) std::ranges::fill(sizes, cell == Vector2() ? largest : cell.Get());
    return sizes;
}

bool LayoutGroup::IsFull(const Line& line, float nextWidth, float maxWidth) const {
    switch (arrange) {
    case Arrange::Row: return false;
    case Arrange::Column: return true;
    case Arrange::Grid:
        if (columns > 0) return static_cast<int>(line.nodes.size()) >= columns;
        [[fallthrough]];
    case Arrange::Flow: return line.size.x + spacing->x + nextWidth > maxWidth + 0.5f;
    }
    return false;
}

std::vector<LayoutGroup::Line> LayoutGroup::BreakLines(float maxWidth) const {
    const std::vector<Node*> members = Members();
    const std::vector<Vector2> sizes = MeasureMembers(members, maxWidth);
    std::vector<Line> lines;
    for (std::size_t i = 0; i < members.size(); ++i) {
        if (sizes[i].x * sizes[i].y == 0 && !stretches) continue; // an empty text leaves no gap
        const bool isFirst = lines.empty() || IsFull(lines.back(), sizes[i].x, maxWidth);
        if (isFirst) lines.emplace_back();
        Line& line = lines.back();
        line.nodes.push_back(members[i]);
        line.sizes.push_back(sizes[i]);
        line.size = {line.size.x + (isFirst ? 0 : spacing->x) + sizes[i].x, std::max(line.size.y, sizes[i].y)};
    }
    return lines;
}

Vector2 LayoutGroup::Total(const std::vector<Line>& lines) const {
    Vector2 total{0, lines.empty() ? 0 : spacing->y * static_cast<float>(lines.size() - 1)};
    for (const Line& line : lines) total = {std::max(total.x, line.size.x), total.y + line.size.y};
    return total;
}

Vector2 LayoutGroup::Measure(float maxWidth) const {
    const Vector2 size = Total(BreakLines(maxWidth - 2 * padding->x)) + padding.Get() * 2;
    return {std::max(size.x, minWidth.Get()), size.y};
}

void LayoutGroup::FitNode() {
    const Vector2 now = Owner().Size();
    const Vector2 neededSize = Measure(fitsWidth ? maxWidth.Get() : now.x);
    Owner().SetSize({fitsWidth ? neededSize.x : now.x, fitsHeight ? neededSize.y : now.y});
}

void LayoutGroup::Place() {
    if (!enabled) return;
    if (fitsWidth || fitsHeight) FitNode();
    const Box own = Owner().Rectangle();
    // A node with a smaller scale has more room in its own units.
    const Box around{own.min * (1 / _shrunkTo), own.max * (1 / _shrunkTo)};
    const Vector2 room = around.Size() - padding.Get() * 2;
    std::vector<Line> lines = BreakLines(room.x);
    for (Line& line : lines)
        if (stretches) Stretch(line, room);
    float top = around.max.y - padding->y - (room.y - Total(lines).y) * (1 - align->y);
    for (const Line& line : lines) {
        PlaceLine(line, {around.min.x + padding->x + (room.x - line.size.x) * align->x, top - line.size.y / 2});
        top -= line.size.y + spacing->y;
    }
}

void LayoutGroup::ShrinkToFit() {
    const bool isRow = arrange == Arrange::Row;
    const auto along = [&](Vector2 size) { return isRow ? size.x : size.y; };
    const bool isFixed = !(isRow ? fitsWidth : fitsHeight) && (Owner().ignoresLayout || along(Owner().layoutSize) > 0);
    if (!isFixed || (!isRow && arrange != Arrange::Column)) return;
    const Vector2 room = Owner().Size();
    const float before = std::exchange(_shrunkTo, std::min(1.0f, along(room) / std::max(1.0f, along(Measure(room.x)))));
    Owner().scale = Owner().scale * (_shrunkTo / before);
}

void LayoutGroup::Stretch(Line& line, Vector2 room) const {
    if (arrange == Arrange::Column) line.size.x = line.sizes[0].x = room.x;
    if (arrange != Arrange::Row) return;
    line.size.y = room.y;
    for (Vector2& size : line.sizes) size.y = room.y;
}

void LayoutGroup::PlaceLine(const Line& line, Vector2 leftMiddle) const {
    for (std::size_t i = 0; i < line.nodes.size(); ++i) {
        const Vector2 size = line.sizes[i];
        line.nodes[i]->SetSize(size);
        line.nodes[i]->SetLocalPosition(leftMiddle - Vector2{0, size.y / 2} + size * line.nodes[i]->pivot);
        leftMiddle.x += size.x + spacing->x;
    }
}

void RebuildNow(Node& node) {
    if (!node.IsActiveSelf()) return;
    if (LayoutGroup* const group = node.GetLayoutGroup()) group->Place();
    for (int i = 0; i < node.ChildCount(); ++i) RebuildNow(node.Child(i));
}

} // namespace vettle

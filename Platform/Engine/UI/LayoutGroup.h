// Puts a node's children in order: side by side, one below the other, in a grid, or like words on a page.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

enum class Arrange { Row, Column, Grid, Flow };

class LayoutGroup : public Attachment {
public:
    explicit LayoutGroup(Node& node, Arrange arrange = Arrange::Row);
    ~LayoutGroup() override;

    Watched<Arrange, Change::Layout> arrange;
    Watched<Vector2, Change::Layout> spacing{{20, 20}};
    Watched<Vector2, Change::Layout> padding;             // left and right, above and below
    Watched<Vector2, Change::Layout> align{{0.5f, 0.5f}}; // 0 left and below, 1 right and above
    Watched<Vector2, Change::Layout> cell;                // of a grid; 0: as large as its largest child
    Watched<int, Change::Layout> columns;                 // of a grid; 0: as many as fit
    Watched<bool, Change::Layout> stretches;              // children of a column are as wide as it, and so on
    Watched<bool, Change::Layout> fitsWidth;              // the node takes the size of its content
    Watched<bool, Change::Layout> fitsHeight;
    Watched<float, Change::Layout> minWidth;
    Watched<float, Change::Layout> maxWidth{std::numeric_limits<float>::max()}; // of a node that takes that size
    Watched<bool, Change::Layout> enabled{true};

    Vector2 Measure(float maxWidth) const; // what its children want
    void Place();
    void ShrinkToFit(); // a row or column that needs more room than its node has is shown smaller, in the same place

private:
    struct Line {
        std::vector<Node*> nodes;
        std::vector<Vector2> sizes;
        Vector2 size;
    };

    std::vector<Node*> Members() const;
    std::vector<Vector2> MeasureMembers(const std::vector<Node*>& members, float maxWidth) const;
    std::vector<Line> BreakLines(float maxWidth) const;
    bool IsFull(const Line& line, float nextWidth, float maxWidth) const;
    Vector2 Total(const std::vector<Line>& lines) const;
    void FitNode();
    void Stretch(Line& line, Vector2 room) const;
    void PlaceLine(const Line& line, Vector2 leftMiddle) const;

    float _shrunkTo = 1;
};

// A child's size in a layout: what it was told, else what its content wants.
Vector2 SizeInLayout(Node& child, float maxWidth);

} // namespace vettle

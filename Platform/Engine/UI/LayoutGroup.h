// Arranges the children of a node in a row, in a column, in a grid, or like words on a page.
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
    Watched<Vector2, Change::Layout> padding;             // x: left and right, y: top and bottom
    Watched<Vector2, Change::Layout> align{{0.5f, 0.5f}}; // 0: left or bottom, 1: right or top
    Watched<Vector2, Change::Layout> cell;                // size of a grid's cells; 0: that of the largest child
    Watched<int, Change::Layout> columns;                 // of a grid; 0: as many as fit
    Watched<bool, Change::Layout> stretches;              // children fill the width of a column or the height of a row
    Watched<bool, Change::Layout> fitsWidth;              // the node gets the width of its content
    Watched<bool, Change::Layout> fitsHeight;
    Watched<float, Change::Layout> minWidth;
    Watched<float, Change::Layout> maxWidth{std::numeric_limits<float>::max()}; // limit for `fitsWidth`
    Watched<bool, Change::Layout> enabled{true};

    Vector2 Measure(float maxWidth) const; // the size that the content needs
    void Place();
    void ShrinkToFit(); // scales a row or column down if it does not fit into its node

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

// Returns the child's `layoutSize`. Where that is 0, returns the size that the content needs.
Vector2 SizeInLayout(Node& child, float maxWidth);

} // namespace vettle

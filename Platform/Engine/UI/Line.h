// A line through points, in the node's own units, such as a road on the map or a beam.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Line : public View {
public:
    Watched<std::vector<Vector2>> points;
    Watched<float> width{8.0f};
    Watched<Color> color;
    Watched<MaterialPointer> material; // its value "_Draw_In" is the visible share of the line

    void Draw(Brush& brush) override;

protected:
    // "points" is a list of coordinates: x, y, x, y.
    bool Set(const LayoutProperty& property) override;
    float Length() const;
    Vector2 PointAt(float share) const; // `share` of the line's length
    void DrawShare(Brush& brush, float share, float width, Color color) const;
};

} // namespace vettle

// A line through points, in the node's own units: a road on the map, a beam.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Line : public View {
public:
    Watched<std::vector<Vector2>> points;
    Watched<float> width{8.0f};
    Watched<Color> color;
    Watched<MaterialPointer> material; // "_Draw_In" is the share of its length that is there

    void Draw(Brush& brush) override;

protected:
    // "points" has one number after the other: x, y, x, y.
    bool Set(const LayoutProperty& property) override;
    float Length() const;
    Vector2 PointAt(float share) const; // of its length
    void DrawShare(Brush& brush, float share, float width, Color color) const;
};

} // namespace vettle

// A line through points, in the node's own units: a path on the map, a beam.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Line : public View {
public:
    Watched<std::vector<Vector2>> points;
    Watched<float> width{8.0f};
    Watched<Color> color;

    void Draw(Brush& brush) override;
};

} // namespace vettle

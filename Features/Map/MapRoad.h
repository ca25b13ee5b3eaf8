#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Line.h"

namespace vettle {

// The road from one level to the next. The part that the player has not reached is narrower and has another color.
class MapRoad : public Line {
public:
    MapRoad();

    // The points in the layout become the bends between `from` and `to`.
    void Connect(Vector2 from, Vector2 to);

    void SetGround(Color bed, Color ahead); // `ahead`: the part that the player has not reached
    void SetVisible(bool isVisible);        // without an animation
    Motion DrawIn(Duration length) const;

    void Draw(Brush& brush) override;

private:
    Watched<Color> _bed, _ahead;
};

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Line.h"

namespace vettle {

// From one level to the next. What the player has not reached yet is only a bed.
class MapRoad : public Line {
public:
    MapRoad();

    // With the bends that the layout names between both ends.
    void Connect(Vector2 from, Vector2 to);

    void SetGround(Color bed, Color ahead); // ahead: what the player has not reached yet
    void SetVisible(bool isVisible);        // at once
    Motion DrawIn(Duration length) const;

    void Draw(Brush& brush) override;

private:
    Watched<Color> _bed, _ahead;
};

} // namespace vettle

// Shows the world: all nodes that are not below a canvas.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Camera : public Node {
public:
    static constexpr std::string_view mainTag = "MainCamera";

    Watched<float> orthographicSize{540.0f}; // half the height of the visible area, in world units
    bool sendsPointerEvents = true;          // pointer events reach the nodes that this camera shows

    // Converts world coordinates to pixels from the upper left corner of a screen with this size.
    Transform ToPixels(Vector2 screen) const;

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace vettle

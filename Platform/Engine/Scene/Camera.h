// Shows the world: what stands under no canvas.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Camera : public Node {
public:
    static constexpr std::string_view mainTag = "MainCamera";

    Watched<float> orthographicSize{540.0f}; // from the middle of the screen to its top, in units of the world
    Watched<bool> clearsScreen{false};
    Watched<Color> backgroundColor{{0, 0, 0, 1}};
    bool sendsPointerEvents = true; // to what it shows

    // From the world to pixels on a screen of that size, from its upper left corner.
    Transform ToPixels(Vector2 screen) const;

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace vettle

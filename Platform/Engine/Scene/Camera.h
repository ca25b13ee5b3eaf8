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

    // The screen's points are in pixels from the lower left corner, as pointers are; the viewport's from 0 to 1.
    Vector2 WorldToScreen(Vector3 point) const;
    Vector2 WorldToViewport(Vector3 point) const;
    Vector3 ScreenToWorld(Vector2 point) const;

    // From the world to pixels on a screen of that size, from its upper left corner.
    Transform ToPixels(Vector2 screen) const;

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace vettle

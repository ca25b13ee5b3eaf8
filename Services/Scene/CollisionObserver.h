#pragma once

#include "Platform/Engine/Scene/Collider.h"

namespace vettle {

// The box of a robot or of a place on the map, and what the player does to it.
class CollisionObserver : public Collider {
public:
    explicit CollisionObserver(Node& node);

    Event<> onPointerClicked;  // if no widget lies before it
    Event<> onUpMouseTutorial; // a tutorial taps in the player's place

    void OnMouseUpTutorial() const { onUpMouseTutorial.Raise(); }
    void ForcePointerClickEvent() const { onPointerClicked.Raise(); }
};

} // namespace vettle

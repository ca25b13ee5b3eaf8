#pragma once

#include "Platform/Engine/Scene/Collider.h"

namespace vettle {

// The collider of a robot or a place on the map, with events for taps.
class CollisionObserver : public Collider {
public:
    explicit CollisionObserver(Node& node);

    Event<> onPointerClicked;  // not raised if a widget covers the collider
    Event<> onUpMouseTutorial; // raised when a tutorial simulates a tap

    void OnMouseUpTutorial() const { onUpMouseTutorial.Raise(); }
    void ForcePointerClickEvent() const { onPointerClicked.Raise(); }
};

} // namespace vettle

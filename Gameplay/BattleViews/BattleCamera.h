#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

class VirtualCamera;
struct AbilityStaticData;

// Shows the whole place, and comes closer for a blow.
class BattleCamera {
public:
    static constexpr Vector2 usualReach{8.9f, 5}; // metres from the middle to the edges of the usual screen

    void Fit(); // everybody is seen on a screen of any shape
    void ZoomTo(const Box& place, Vector2 focus, const AbilityStaticData& look); // all of it, with that in the middle
    void Return(Duration length);
    void ReturnAtOnce();
    bool isHeld = false; // by a blow that is being shown

private:
    LatestTween _zoom, _pan;
};

} // namespace vettle

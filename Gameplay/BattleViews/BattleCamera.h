#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

struct AbilityStaticData;

// Shows the whole battleground, and zooms in for a blow.
class BattleCamera {
public:
    static constexpr Vector2 referenceReach{8.9f, 5}; // metres from the middle to the edges of the reference screen

    void FitScreen(); // shows all fighters on a screen of any shape
    // shows all of `place`, with `focus` in the middle
    void ZoomTo(const Box& place, Vector2 focus, const AbilityStaticData& look);
    void Return(Duration length);
    void ReturnImmediately();
    bool isHeld = false; // while a blow is shown

private:
    LatestTween _zoom, _pan;
};

} // namespace vettle

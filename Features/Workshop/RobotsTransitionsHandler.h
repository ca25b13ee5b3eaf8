#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// The quiet place behind the windows of robots. It covers the stage for as long as one of them is open, and stays while
// the player goes from one to the next.
class RobotsTransitionsHandler : public View {
private:
    void OnCreated() override;
    void OnWindowOpen(UIId window);
    void OnWindowClosed();
    void LoadBackgroundAnimation();

    Part<Scenery> _background{this, "background"};
    LatestTween _fade, _drift;
};

} // namespace vettle

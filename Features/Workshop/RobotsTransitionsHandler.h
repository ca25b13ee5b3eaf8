#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// The background behind the windows about robots. It covers the stage while one of them is open, also when the player
// goes from one to another.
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

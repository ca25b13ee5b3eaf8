#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A pop-up that is part of a window's layout. It is hidden until a button, a lesson or code shows it. It looks like the
// pop-ups of `PopupService` but never waits in the queue.
class UISimplePopup : public View {
public:
    UISimplePopup() { _fillsScreen = true; }

    void ShowPopup();
    void HidePopup();

    Event<> onAppeared; // raised when all parts are visible
    Event<> onClosed;   // raised when the pop-up is hidden

protected:
    void OnCreated() override;

private:
    Task<> ShowAsync();
    Task<> HideAsync();

    Part<Image> _darkPanel{this, "darkPanel"}; // darkens everything behind the pop-up
    Part<View> _panel{this, "panel"};
    Part<Button> _closeButton{this, "closeButton", Optional, "panel"};
    Links<> _scaledObjects{this, "scaledObjects"}; // appear one after the other
    LatestTween _fade;
    Latest _animation;
};

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/Image.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Asks whether to leave a paused battle for the map.
class ConfirmationWindow : public WindowBase {
    void OnStateOpening() override;

    Part<Button> _yesButton{this, "yesButton"};
};

// A window that grows from the position of the finger.
class PopupWindow : public WindowBase {
public:
    bool isInteractWithWindowOnly = false; // ignores touches outside the window

protected:
    PopupWindow() : WindowBase(Absent) { _placesParts = true; }
    virtual void OnCloseWindow() {} // called after a touch outside the window

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void TestTouch();

    LatestTween _scaling;
    Part<Image> _window{this, "window"};
};

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/Image.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Leaves a battle that stands still, for the map.
class ConfirmationWindow : public WindowBase {
    void OnStateOpening() override;

    Part<Button> _yesButton{this, "yesButton"};
};

// Grows from where the finger is.
class PopupWindow : public WindowBase {
public:
    bool isInteractWithWindowOnly = false; // a touch beside it tells nothing

protected:
    PopupWindow() : WindowBase(Absent) { _placesParts = true; }
    virtual void OnCloseWindow() {} // something beside it was touched

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void TestTouch();

    LatestTween _scaling;
    Part<Image> _window{this, "window"};
};

} // namespace vettle

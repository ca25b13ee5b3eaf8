#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A pop-up that lies hidden in a window's layout until a button, a lesson or code shows it. It looks like those of
// `PopupService` but never waits in the queue.
class UISimplePopup : public View {
public:
    UISimplePopup() { _fillsScreen = true; }

    void ShowPopup();
    void HidePopup();

    Event<> onAppeared; // with all its parts
    Event<> onClosed;   // it has gone

protected:
    void OnCreated() override;

private:
    Task<> ShowAsync();
    Task<> HideAsync();
    std::vector<Handle<Node>> ScaledObjects() const;

    Part<Image> _darkPanel{this, "darkPanel"}; // over all that lies behind it
    Part<View> _panel{this, "panel"};
    Part<Button> _closeButton{this, "closeButton", Optional, "panel"};
    Links<> _scaledObjects{this, "scaledObjects"}; // grow in one after the other
    LatestTween _fade;
    Latest _animation;
};

} // namespace vettle

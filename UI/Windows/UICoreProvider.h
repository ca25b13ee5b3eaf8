#pragma once

#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

class LoaderWindow;
class PopupBackgroundComponent;
class WindowBase;
enum class SortingLayer;

// The root nodes of the interface, which survive a change of scene.
class UICoreProvider : public Service {
public:
    explicit UICoreProvider(Stage& stage);

    Node& uiCanvas;     // for windows
    Node& popupCanvas;  // for pop-ups and the background behind them
    Node& modalCanvas;  // above all others, for messages such as a lost connection or a new version
    Node& noticeCanvas; // for notices, above windows and pop-ups
    PopupBackgroundComponent& popupBackground;
    LoaderWindow& loaderWindow;

    bool IsPopupOnScreen() const;  // pop-ups that were put away for a window don't count
    WindowBase* TopWindow() const; // the topmost window that is not closing; may be null

private:
    static Node& AddCanvas(Stage& stage, const char* name, SortingLayer layer, int order = 0);
    static Node& AddSafeArea(Node& canvas);
};

} // namespace vettle

#pragma once

#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

class LoaderWindow;
class PopupBackgroundComponent;
class WindowBase;
enum class SortingLayer;

// Where everything of the interface stands that survives a change of scene.
class UICoreProvider : public Service {
public:
    explicit UICoreProvider(Stage& stage);

    Node& uiCanvas;     // of the windows
    Node& popupCanvas;  // of the pop-ups, behind which the background lies
    Node& modalCanvas;  // of what stands over both: no connection, a new version
    Node& noticeCanvas; // of what comes up beside all of them
    PopupBackgroundComponent& popupBackground;
    LoaderWindow& loaderWindow;

    bool IsPopupOnScreen() const;  // one that has stepped aside is not
    WindowBase* TopWindow() const; // of those that stay; may be null

private:
    static Node& AddCanvas(Stage& stage, const char* name, SortingLayer layer, int order = 0);
    static Node& AddSafePlace(Node& canvas);
};

} // namespace vettle

#include "UI/Windows/UICoreProvider.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/Windows/LoaderWindow.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

constexpr int kLoaderOrder = 900; // above the pop-ups, below the message of a lost connection

Node& UICoreProvider::AddCanvas(Stage& stage, const char* name, SortingLayer layer, int order) {
    Node& node = Build(stage.Root(), name);
    auto& canvas = node.Attach<Canvas>();
    canvas.layer = layer;
    canvas.order = order;
    return node;
}

UICoreProvider::UICoreProvider(Stage& stage)
    : uiCanvas(AddCanvas(stage, "UI", SortingLayer::UI)), popupCanvas(AddCanvas(stage, "Popup", SortingLayer::Popup)),
      modalCanvas(AddCanvas(stage, "Modal", SortingLayer::Popup, kLoaderOrder + 1)),
      noticeCanvas(AddSafeArea(AddCanvas(stage, "Notices", SortingLayer::Popup, kLoaderOrder - 1))),
      popupBackground(Build<PopupBackgroundComponent>(popupCanvas, "PopupBackground")),
      loaderWindow(Build<LoaderWindow>(AddCanvas(stage, "Loading", SortingLayer::Popup, kLoaderOrder), "Loader")) {
    modalCanvas.Find<Canvas>()->mode = CanvasMode::Overlay; // above lessons and conversations, too
    popupBackground.HideImmediate();
    loaderWindow.Hide();
}

// Creates a place that no notch and no system bar covers.
Node& UICoreProvider::AddSafeArea(Node& canvas) {
    Node& place = Build(canvas, "place");
    place.Stretch({}, {});
    place.Attach<SafeZoneComponent>();
    return place;
}

bool UICoreProvider::IsPopupOnScreen() const {
    return std::ranges::any_of(popupCanvas.Children(), [this](const Node* child) {
        return child != &popupBackground && child->IsActiveSelf();
    });
}

WindowBase* UICoreProvider::TopWindow() const {
    for (Node* const child : uiCanvas.Children() | std::views::reverse)
        if (auto* const window = dynamic_cast<WindowBase*>(child))
            if (window->Exists() && window->GetState() != UIStateType::UIStateClosing) return window;
    return nullptr;
}

} // namespace vettle

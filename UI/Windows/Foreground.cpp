#include "UI/Windows/Foreground.h"

#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "Services/Scene/SceneLoader.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

Foreground Foreground::Now() {
    const GameServices& services = Services();
    const WindowBase* const last = services.ui.GetOpenedWindow(services.ui.GetTopOpenedWindow());
    return {.scene = services.sceneLoader.CurrentScene(),
            .window = services.uiCore.TopWindow(),
            .isOnlyWindow = services.ui.GetOpenedWindowsCount() == 0,
            .isWindowClosing = last && last->GetState() == UIStateType::UIStateClosing,
            .isCurtainVisible = !services.curtain.IsHidden(),
            .isLoaderActive = services.uiCore.loaderWindow.IsActive(),
            .isPopupOpen = services.popups.HasActivePopup(),
            .isModalOpen = services.engine.events.HasException(),
            .isShowingNews = services.news.presentation.IsRunning() || services.ui.rewardScreens.IsAnyTaken(),
            .isTouchable = services.engine.events.enabled};
}

bool Foreground::Covers(const Node& node) const {
    if (isPopupOpen && !node.IsBelow(Services().uiCore.popupCanvas)) return true;
    const WindowBase* const own = node.FindAbove<WindowBase>();
    return own && own != window;
}

} // namespace vettle

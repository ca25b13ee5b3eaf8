#include "Features/Start/States/SceneShutdown.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Battles/StatisticService.h"
#include "Services/GameServices.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void RunAndLogErrors(const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "leaving a scene");
    }
}

void ShutDownScene() {
    GameServices& services = Services();
    RunAndLogErrors([&] { services.popups.TerminateAll(); });
    RunAndLogErrors([&] { services.notices.Discard(); });
    RunAndLogErrors([&] { services.ui.CloseAllWindows(); });
    RunAndLogErrors([&] { services.cameras.CleanUp(); });
    RunAndLogErrors([&] { services.statistics.CleanUp(); });
}

} // namespace vettle

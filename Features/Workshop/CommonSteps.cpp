#include "Features/Workshop/CommonSteps.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Services/Device/NotificationsService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Rewards/MailService.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

Task<> OpenHubAsync() { co_await Services().ui.OpenWindowWithLoadingScreenAsync(UIId::HubWindow); }

std::optional<Task<>> TryOpenHub() {
    if (!Services().hubRedirect.IsHubActive()) return {};
    return OpenHubAsync();
}

std::optional<Task<>> TryShowMails() {
    if (!Services().mails.TryShowUnreadMails()) return {};
    return Until([] { return !Services().mails.IsShowing(); });
}

// Letters are shown only with a connection.
void ListenToMails(Behaviour& workshop, std::function<void()> again) {
    workshop.Listen(Services().appState.onSessionStarted, [again = std::move(again)] {
        if (!Services().backend.Player().mailInbox.IsEmpty()) again();
    });
}

std::optional<Task<>> TryAskForNotifications() {
    if (Services().notifications.IsPermissionAsked()) return {};
    if (!Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7)) return {};
    return Services().notifications.RequestAuthorization();
}

} // namespace

void RegisterCommonSteps(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::Hub, .tryStart = TryOpenHub, .isWindow = true});
    steps.Register({.step = WorkshopStep::Mail, .tryStart = TryShowMails, .listen = ListenToMails});
    steps.Register({.step = WorkshopStep::NotificationPermission, .tryStart = TryAskForNotifications});
}

} // namespace vettle

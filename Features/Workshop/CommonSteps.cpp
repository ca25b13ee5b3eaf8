#include "Features/Workshop/CommonSteps.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Services/Device/NotificationsService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

bool IsHubRequested() { return Services().hubRedirect.IsHubActive(); }

Task<> OpenHubAsync() { co_await Services().ui.OpenWindowWithLoadingScreenAsync(UIId::HubWindow); }

Task<> AskForNotificationsAsync() {
    co_await Services().notifications.RequestAuthorization();
    Services().workshopSteps.GoOn();
}

bool TryAskForNotifications() {
    const bool isDue = !Services().notifications.IsPermissionAsked() &&
                       Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7);
    if (isDue) AskForNotificationsAsync();
    return isDue;
}

// Not every letter has a reward screen, after which the workshop would come to the front again.
Task<> GoOnAfterMailsAsync() {
    co_await Until([] { return !Services().mails.IsShowing(); });
    Services().workshopSteps.GoOn();
}

bool TryShowMails() {
    const bool isDue = Services().mails.TryShowUnreadMails();
    if (isDue) GoOnAfterMailsAsync();
    return isDue;
}

// They wait for a connection, and something less urgent may have come meanwhile.
void ListenToMails(Behaviour& workshop, std::function<void()> /*again*/) {
    workshop.Listen(Services().appState.onSessionStarted, [] {
        const bool isDue = !Services().backend.Player().mailInbox.IsEmpty() && !Services().popups.HasActivePopup();
        if (isDue) Services().workshopSteps.GoOn();
    });
}

} // namespace

void EnterCommonSteps(WorkshopSteps& steps) {
    steps.Enter({.step = WorkshopStep::Hub, .tryIt = IsHubRequested, .openAsync = OpenHubAsync});
    steps.Enter({.step = WorkshopStep::Mail, .tryIt = TryShowMails, .waitsForPopups = true, .listen = ListenToMails});
    steps.Enter({.step = WorkshopStep::NotificationPermission, .tryIt = TryAskForNotifications});
}

} // namespace vettle

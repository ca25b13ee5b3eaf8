#include "Features/Workshop/MainMenuHUDNavigationController.h"

#include "Features/Start/LoadingCurtain.h"
#include "Services/Device/NotificationsService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/AnalyticsSenderService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// What shows something blocks the rest. What only asks for a redirect is done by `HandleOpenOverlays`.
struct MainMenuHUDNavigationController::Step {
    bool (MainMenuHUDNavigationController::*tryIt)();
    bool isRedirect = false;
};
const MainMenuHUDNavigationController::Step MainMenuHUDNavigationController::kChain[]{
    {&MainMenuHUDNavigationController::TryRequireHub, true},
    {&MainMenuHUDNavigationController::TryShowUnreadMails},
    {&MainMenuHUDNavigationController::TryAskForNotifications},
};

static bool IsWorkshopInFront() { return Services().ui.IsTopWindow(UIId::WorkshopHUD); }

MainMenuHUDNavigationController::MainMenuHUDNavigationController(Node& hud) : Attachment(hud) {
    using Self = MainMenuHUDNavigationController;
    GameServices& services = Services();
    Listen<&Self::TryShowPopupsAfterResume>(services.appState.onSessionStarted);
    Listen<&Self::HandleApplicationPause>(Loop::Current().application.paused);
    Listen(services.ui.onWindowClosed, [this](UIId) { StartTutorialUpdate(); });
    Listen(services.tutorial.onTutorialCompleted, [this](TutorialType) { StartTutorialUpdate(); });
    Listen(services.curtain.onHide, [this] { TryShowNextPopup(false); }); // nobody would have seen it before
}

void MainMenuHUDNavigationController::HandleOnStateOpening() {
    ITutorialService& tutorial = Services().tutorial;
    if (tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1)) return UpdateTutorial();
    if (_introCompleted.IsActive()) return;
    tutorial.isFtueIntroVideoInProgress = true;
    Services().analytics.TrySendFirstStartEvent("GS_5_Cutscene_Start");
    _introCompleted =
        Services().narrative.onComplete.Listen<&MainMenuHUDNavigationController::OnNarrativeCompleted>(*this);
    Services().narrative.PlayVideo();
}

void MainMenuHUDNavigationController::OnNarrativeCompleted(NarrativeType type) {
    if (type != NarrativeType::Video) return;
    _introCompleted.End();
    Services().tutorial.isFtueIntroVideoInProgress = false;
    Services().map.SetLevelMode(LevelModes::Tutorial);
    Services().map.SetCurrentMapType(MapSectorType::Junkyard);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
    Services().audio.MusicVolume(0, Seconds(GameConfig::StoryFadeDuration));
}

// Each is asked afresh: one that has just been started may be completed already.
void MainMenuHUDNavigationController::UpdateTutorial() {
    using enum TutorialType;
    constexpr std::array kPhases{Tutorial_Phase_1, Tutorial_Phase_2, Tutorial_Phase_3, Tutorial_Phase_4,
                                 Tutorial_Phase_5, Tutorial_Phase_6, Tutorial_Phase_7};
    ITutorialService& tutorial = Services().tutorial;
    for (std::size_t next = 1; next < kPhases.size(); ++next)
        if (tutorial.IsTutorialCompleted(kPhases[next - 1]) && !tutorial.IsTutorialCompleted(kPhases[next]))
            tutorial.StartTutorial(kPhases[next]);
}

void MainMenuHUDNavigationController::StartTutorialUpdate() {
    _tutorialUpdate.Start([this] { return UpdateTutorialAsync(); });
}

Task<> MainMenuHUDNavigationController::UpdateTutorialAsync() {
    co_await Until([] { return IsWorkshopInFront() && !Services().tutorial.IsTutorialActive(); });
    UpdateTutorial();
}

void MainMenuHUDNavigationController::HandleOnShowWindow() {
    ResetNavigation();
    TryShowNextPopup(true);
}

void MainMenuHUDNavigationController::ResetNavigation() {
    _isNavigationBlocked = false;
    _hubNavigationRequired = false;
}

// Only the workshop itself may force it: it is not in front yet when it begins to appear.
void MainMenuHUDNavigationController::TryShowNextPopup(bool isForced) {
    if (!isForced && !IsWorkshopInFront()) return;
    if (_isNavigationBlocked || Services().tutorial.IsTutorialActive()) return;
    const bool isCovered = !Services().curtain.ActiveSources().empty();
    for (const Step& step : kChain) {
        if (isCovered && !step.isRedirect) return;
        if (!(this->*step.tryIt)()) continue;
        _isNavigationBlocked = !step.isRedirect;
        return;
    }
    UpdateTutorial();
}

bool MainMenuHUDNavigationController::TryRequireHub() {
    return _hubNavigationRequired = Services().hubRedirect.IsHubActive() && Services().ui.HasWindow(UIId::HubWindow);
}

bool MainMenuHUDNavigationController::TryShowUnreadMails() {
    return !Services().popups.HasActivePopup() && Services().mails.TryShowUnreadMails();
}

bool MainMenuHUDNavigationController::TryAskForNotifications() {
    NotificationsService& notifications = Services().notifications;
    const bool isDue =
        !notifications.IsPermissionAsked() && Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7);
    if (isDue) notifications.RequestAuthorization();
    return isDue;
}

Task<> MainMenuHUDNavigationController::HandleOpenOverlays() {
    if (!std::exchange(_hubNavigationRequired, false)) co_return;
    _isNavigationBlocked = true;
    co_await Services().ui.OpenWindowWithLoadingScreenAsync(UIId::HubWindow);
}

// Who was away for long enough may have missed something.
void MainMenuHUDNavigationController::HandleApplicationPause(bool isPaused) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const std::optional<EpochTime> left = std::exchange(_leftAt, std::nullopt);
    if (!player) return;
    if (isPaused)
        _leftAt = player->Now();
    else if (left && player->Now() - *left >= player->Config().globalOptions.promoResumeMinBackgroundTime)
        ShowPopupsAfterResumeAsync();
}

Task<> MainMenuHUDNavigationController::ShowPopupsAfterResumeAsync() {
    co_await NextFrame();
    if (Services().backend.ConnectionHealth() != ConnectionHealthType::NotConnected) TryShowPopupsAfterResume();
}

// What came while the connection was lost is shown now that it is back.
void MainMenuHUDNavigationController::TryShowPopupsAfterResume() {
    if (Services().popups.HasActivePopup()) return;
    ResetNavigation();
    TryShowNextPopup(false);
}

} // namespace vettle

#include "Features/Workshop/MainMenuHUDNavigationController.h"

#include "Features/Hub/HubMainMenuViews.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Device/Device.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/NewsService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/LoaderWindow.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static bool IsWorkshopInFront() { return Services().ui.IsTopWindow(UIId::WorkshopHUD); }

static bool IsBetweenWindows() {
    const GameServices& services = Services();
    const WindowBase* const top = services.ui.GetOpenedWindow(services.ui.GetTopOpenedWindow());
    return (top && top->GetState() == UIStateType::UIStateClosing) || services.uiCore.loaderWindow.IsActive() ||
           !services.curtain.ActiveSources().empty();
}

// Whatever it is, a league's season tells of itself, too: what comes next would be counted as seen behind it.
static bool IsBeingTold() {
    const GameServices& services = Services();
    return services.popups.HasActivePopup() || services.mails.IsShowing() || services.news.telling.IsRunning();
}

// The first tick of a session opens the days and events that have become due, for which a letter may count. Between two
// sessions nothing is granted, and an event would say farewell without its rewards.
static bool HasTicked() {
    const BackendClient& backend = Services().backend;
    const PlayerModel* const player = backend.PlayerUnchecked();
    return player && player->currentTick > 0 && backend.ConnectionHealth() != ConnectionHealthType::NotConnected;
}

// Who closes a window often opens the next one, and a gift has several screens: in between the workshop can be seen,
// but the player is not there yet.
static Task<> WaitForPlayerAsync(ByWaiter) {
    do {
        co_await NextFrame();
        const Turns::Turn afterAllGifts = Services().ui.rewardScreens.Take();
        co_await Services().ui.rewardScreens.Wait(afterAllGifts);
    } while (IsBetweenWindows() || IsBeingTold() || !HasTicked());
}

MainMenuHUDNavigationController::MainMenuHUDNavigationController(Node& hud, HubEntryPointView& eventsHub,
                                                                 HubEntryPointView& gameModesHub)
    : Attachment(hud), _eventsHub(eventsHub), _gameModesHub(gameModesHub) {
    using Self = MainMenuHUDNavigationController;
    GameServices& services = Services();
    Listen<&Self::OnSessionStarted>(services.appState.onSessionStarted);
    Listen<&Self::HandleApplicationPause>(Loop::Current().application.paused);
    Listen<&Self::GoOn>(services.workshopSteps.onGoOn);
    Listen(services.ui.onWindowClosed, [this](UIId) { StartTutorialUpdate(); });
    Listen(services.tutorial.onTutorialCompleted, [this](TutorialType) { StartTutorialUpdate(); });
    Listen(services.popups.onEmpty, [this] { _catchingUp.Start([this] { return ShowWhatStoodBackAsync(); }); });
    for (const auto& [step, kind] : services.workshopSteps.All())
        if (kind.listen) kind.listen(*this, [this] { ShowNextSoon(); });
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
    co_await NextTurn(); // no lesson begins within the end of another one
    TryRunFeatureUnlockTutorial();
    co_await Until([] { return IsWorkshopInFront() && !Services().tutorial.IsTutorialActive(); });
    UpdateTutorial();
}

// A feature that has just opened leads the player to its card. The button of its hub hands the request on.
void MainMenuHUDNavigationController::TryRunFeatureUnlockTutorial() {
    ITutorialService& tutorial = Services().tutorial;
    const std::shared_ptr<const HubEntryDescriptor> entry = tutorial.featureUnlockDescriptor;
    if (!entry) return;
    const auto isOpenIn = [&](const HubEntryPointView& hub) {
        const HubCardData* const card = hub.GetComposition().Find(*entry);
        return card && card->phase == HubPhaseType::Available;
    };
    const bool isEvent = isOpenIn(_eventsHub);
    if (!isEvent && !isOpenIn(_gameModesHub)) return;
    _isNavigationBlocked = true;
    tutorial.StartTutorial(isEvent ? TutorialType::FeatureUnlockTutorial_EventHub
                                   : TutorialType::FeatureUnlockTutorial_GameHub);
}

void MainMenuHUDNavigationController::HandleOnShowWindow() {
    _isNavigationBlocked = false;
    HandleShown();
}

// What it has begun to tell meanwhile is not over yet.
void MainMenuHUDNavigationController::HandleShown() {
    TryRunFeatureUnlockTutorial();
    ShowNextSoon();
}

void MainMenuHUDNavigationController::GoOn() {
    _catchingUp.End(); // letters have their turn among the others, behind what is more urgent
    _isNavigationBlocked = false;
    ShowNextSoon();
}

void MainMenuHUDNavigationController::ShowNextSoon() {
    _showingNext.Start([this] { return ShowNextAsync(); });
}

Task<> MainMenuHUDNavigationController::ShowNextAsync() {
    co_await WaitForPlayerAsync({});
    if (_isNavigationBlocked || !IsWorkshopInFront()) co_return;
    for (const auto& [step, kind] : Services().workshopSteps.All()) {
        if (step == WorkshopStep::Rating) UpdateTutorial();
        if (Services().tutorial.IsTutorialActive()) co_return;
        if (TryShow(kind)) co_return;
    }
}

// A letter, or what was paid for and has arrived late. The other steps rest until they are told to go on.
Task<> MainMenuHUDNavigationController::ShowWhatStoodBackAsync() {
    co_await WaitForPlayerAsync({});
    if (!IsWorkshopInFront() || Services().tutorial.IsTutorialActive()) co_return;
    for (const auto& [step, kind] : Services().workshopSteps.All())
        if (kind.waitsForPopups && TryShow(kind)) co_return;
}

bool MainMenuHUDNavigationController::TryShow(const WorkshopStepKind& kind) {
    if ((kind.waitsForPopups && Services().popups.HasActivePopup()) || !kind.tryIt()) return false;
    _isNavigationBlocked = true;
    if (kind.openAsync) _redirect.Start(kind.openAsync);
    TryRunFeatureUnlockTutorial(); // to which that may have led him
    return true;
}

// Who comes back into a lesson is led by it, and not to the hub through which it has led him away.
Task<> MainMenuHUDNavigationController::HandleOpenOverlays() {
    if (Services().tutorial.IsTutorialActive()) {
        Services().hubRedirect.SetActive(false);
        co_return;
    }
    for (const auto& [step, kind] : Services().workshopSteps.All())
        if (kind.openAsync && kind.tryIt()) {
            _isNavigationBlocked = true;
            co_await kind.openAsync();
            co_return;
        }
}

// Who was away for long enough may have missed something.
void MainMenuHUDNavigationController::HandleApplicationPause(bool isPaused) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const UtcTime now = Services().device.clock.UtcNow(); // the player's own time has stood still
    const std::optional<UtcTime> left = std::exchange(_leftAt, std::nullopt);
    if (!player) return;
    if (isPaused)
        _leftAt = now;
    else if (left && now - *left >= player->Config().globalOptions.promoResumeMinBackgroundTime.ToChrono())
        ShowPopupsAfterResumeAsync();
}

Task<> MainMenuHUDNavigationController::ShowPopupsAfterResumeAsync() {
    co_await NextFrame();
    if (Services().backend.ConnectionHealth() == ConnectionHealthType::NotConnected)
        _isResumeWaitingForSession = true;
    else
        TryShowPopupsAfterResume();
}

void MainMenuHUDNavigationController::OnSessionStarted() {
    if (std::exchange(_isResumeWaitingForSession, false)) TryShowPopupsAfterResume();
}

void MainMenuHUDNavigationController::TryShowPopupsAfterResume() {
    if (!Services().popups.HasActivePopup()) GoOn();
}

} // namespace vettle

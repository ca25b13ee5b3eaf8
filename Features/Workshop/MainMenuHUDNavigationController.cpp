#include "Features/Workshop/MainMenuHUDNavigationController.h"

#include "Features/Hub/HubMainMenuViews.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static bool IsWorkshopInFront() { return Services().ui.IsTopWindow(UIId::WorkshopHUD); }

// The first tick of a session starts the days and events that are due, and letters may depend on them. Between two
// sessions nothing can be granted, so the end of an event would be shown without its rewards.
static bool HasTicked() {
    const BackendClient& backend = Services().backend;
    const PlayerModel* const player = backend.PlayerUnchecked();
    return player && player->currentTick > 0 && backend.ConnectionHealth() != ConnectionHealthType::NotConnected;
}

// Between two windows, or two reward screens, the workshop is visible for a moment. This waits until the player has
// really returned.
static Task<> WaitForPlayerAsync(ByWaiter) {
    const auto isBack = [] { return Foreground::Now().IsIdle() && HasTicked(); };
    do {
        co_await Until(isBack);
        co_await NextFrame(); // the pop-up that was open before the last window may return
    } while (!isBack());
}

MainMenuHUDNavigationController::MainMenuHUDNavigationController(Node& hud, HubEntryPointView& eventsHub,
                                                                 HubEntryPointView& gameModesHub)
    : Attachment(hud), _eventsHub(eventsHub), _gameModesHub(gameModesHub) {
    GameServices& services = Services();
    Listen<&MainMenuHUDNavigationController::HandleApplicationPause>(Loop::Current().application.paused);
    Listen(services.ui.onWindowClosed, [this](UIId) { StartTutorialUpdate(); });
    Listen(services.tutorial.onTutorialCompleted, [this](TutorialType) {
        StartTutorialUpdate();
        RequestSteps(); // the lesson may have postponed some steps
    });
    for (const auto& [step, kind] : services.workshopSteps.All())
        if (kind.listen) kind.listen(*this, [this] { RequestSteps(); });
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

// Checks each phase again, because a phase that has just started may already be completed.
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
    co_await NextFrameStart(); // a lesson must not start while another one is still ending
    TryRunFeatureUnlockTutorial();
    co_await Until([] { return IsWorkshopInFront() && !Services().tutorial.IsTutorialActive(); });
    UpdateTutorial();
}

// Leads the player to the card of a new feature. The button of the hub passes the request on to the hub.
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
    tutorial.StartTutorial(isEvent ? TutorialType::FeatureUnlockTutorial_EventHub
                                   : TutorialType::FeatureUnlockTutorial_GameHub);
}

void MainMenuHUDNavigationController::HandleShown() {
    TryRunFeatureUnlockTutorial();
    RequestSteps();
}

void MainMenuHUDNavigationController::RequestSteps() {
    _isCheckRequested = true;
    _skippedSteps.clear();
    if (!_stepRunner.IsRunning()) _stepRunner = Running(RunStepsAsync());
}

Task<> MainMenuHUDNavigationController::RunStepsAsync() {
    while (std::exchange(_isCheckRequested, false)) {
        co_await WaitForPlayerAsync({});
        const std::optional<RunningStep> next = IsWorkshopInFront() ? StartNextStep() : std::nullopt;
        if (!next) continue;
        if (next->task.IsDone()) _skippedSteps.insert(next->step); // the step had nothing to show
        try {
            co_await next->task.Try();
        } catch (const std::exception&) {
            SkipFailedStep(next->step);
        }
        TryRunFeatureUnlockTutorial(); // the step may have requested it
        _isCheckRequested = true;
    }
}

std::optional<MainMenuHUDNavigationController::RunningStep> MainMenuHUDNavigationController::StartNextStep() {
    for (const auto& [step, kind] : Services().workshopSteps.All()) {
        if (step == WorkshopStep::Rating) UpdateTutorial();
        if (Services().tutorial.IsTutorialActive()) return {};
        if (_skippedSteps.contains(step)) continue;
        try {
            if (const std::optional<Task<>> task = kind.tryStart()) return RunningStep{step, *task};
        } catch (const std::exception&) {
            SkipFailedStep(step);
        }
    }
    return {};
}

void MainMenuHUDNavigationController::SkipFailedStep(WorkshopStep failed) {
    LogException(std::current_exception(), ToName(failed));
    _skippedSteps.insert(failed);
}

// During a lesson the hub does not open again: the lesson leads the player.
Task<> MainMenuHUDNavigationController::HandleOpenOverlays() {
    if (Services().tutorial.IsTutorialActive()) {
        Services().hubRedirect.SetActive(false);
        co_return;
    }
    for (const auto& [step, kind] : Services().workshopSteps.All()) {
        const std::optional<Task<>> opening = kind.isWindow ? kind.tryStart() : std::nullopt;
        if (!opening) continue;
        co_await *opening;
        co_return;
    }
}

// After a long absence, some steps may be due.
void MainMenuHUDNavigationController::HandleApplicationPause(bool isPaused) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    // The device's time, because the player's time stands still during the pause.
    const UtcTime now = Services().device.clock.UtcNow();
    const std::optional<UtcTime> left = std::exchange(_leftAt, std::nullopt);
    if (!player) return;
    if (isPaused)
        _leftAt = now;
    else if (left && now - *left >= player->Config().globalOptions->promoResumeMinBackgroundTime.ToChrono())
        RequestSteps();
}

} // namespace vettle

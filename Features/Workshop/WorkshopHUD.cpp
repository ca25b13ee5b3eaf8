#include "Features/Workshop/WorkshopHUD.h"

#include "Features/Hub/HubWindow.h"
#include "Features/Workshop/MainMenuHUDNavigationController.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {
namespace {

void SwitchRobot(Button& button, RobotSwitchDirection direction) {
    GivePressFeedback(GameSound::ClickDefault, HapticPreset::LightImpact);
    Pulse(button, 0.8f, Seconds(0.1));
    Services().robots.ChangeCurrentRobotIndex(direction);
}

int CountSquad() { return Services().squads.GetSquadRobotsCount(SquadService::GetActiveSquadIndex()); }

} // namespace

void WorkshopHUD::OnStateOpening() {
    _navigation = &Attach<MainMenuHUDNavigationController>(*_eventHubEntryPointView, *_gameModeHubEntryPointView);
    WireButtons();
    _newFrame->SetSiblingIndex(std::numeric_limits<int>::max()); // over the player's picture

    using Self = WorkshopHUD;
    RobotService& robots = Services().robots;
    Listen<&Self::ShowCurrentRobot>(robots.onRobotsInitialized);
    Listen(robots.onRobotUpdated, [this](const auto&) { ShowCurrentRobot(); });
    Listen(robots.onDefaultRobotChanged, [this](const auto&, RobotSwitchDirection) { ShowCurrentRobot(); });
    Listen(Services().squads.onSquadUpdated, [this](int) { ShowCurrentRobot(); });
    Listen(Services().modules.onModuleLevelUp, [this](const auto&) { ShowCurrentRobot(); });
    Listen(Services().modules.onModuleRankUp, [this](const auto&) { ShowCurrentRobot(); });
    Listen(Services().tutorial.onTutorialCompleted, [this](TutorialType) { UpdateEntries(); });
    Listen<&Self::ShowCurrentRobot>(Services().localization.onLanguageChanged);
    Listen(Services().ui.onAllWindowsClose, [this] { SyncCurrentRobotWithSquad(); });
    Listen(_eventHubEntryPointView->GetComposition().changed, [this] { UpdateEntries(); });
    Listen<&Self::RefreshShopBadge>(Services().shop.onBadgesChanged);
    UpdateEntries();
    ShowCurrentRobot();

    _navigation->HandleOnStateOpening();
}

void WorkshopHUD::WireButtons() {
    _squadBadge->ShowWhile([] {
        const RobotContainers squad = Services().squads.GetSquadRobotContainers();
        return std::ranges::any_of(squad, [](const auto& robot) { return IsNotificationNeededForRobot(*robot); });
    });
    IgnoreDoubleTaps(*_settingsButton); // all windows have their close button in that place
    _settingsButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        Services().ui.OpenWindowWithLoadingScreenAsync(UIId::SettingsWindow);
    });
    _shopButton->OnClick([] {
        Services().ui.OpenWindowWithLoadingScreenAsync(UIId::ShopWindow,
                                                       {.parameter = ShopWindowParameter{"Workshop"}});
        GivePressFeedback(GameSound::ClickTab);
    });
    _robotButton->OnClick([this] { OnRobotOverlayButtonClick(); });
    _robotOverlayButton->OnClick([this] { OnRobotOverlayButtonClick(); });
    _squadButton->OnClick([this] { OnSquadButtonClick(); });
    _eventsHubButton->OnClick([this] { OpenHub(HubPresentableType::EventHubWindow); });
    _battleButton->OnClick([this] { OpenHub(HubPresentableType::GameHubWindow); });
    _leftRobotButton->OnClick([this] { SwitchRobot(*_leftRobotButton, RobotSwitchDirection::Previous); });
    _rightRobotButton->OnClick([this] { SwitchRobot(*_rightRobotButton, RobotSwitchDirection::Next); });
}

void WorkshopHUD::OpenHub(HubPresentableType place) const {
    Services().audio.PlaySound(GameSound::ClickTab);
    const HubWindowParameters parameters{place, std::exchange(Services().tutorial.featureUnlockDescriptor, nullptr)};
    Services().ui.OpenWindowWithLoadingScreenAsync<HubWindow>({.parameter = parameters});
}

void WorkshopHUD::OnSquadButtonClick() const {
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
    Services().ui.OpenWindowWithLoadingScreenAsync(UIId::SquadWindow);
}

void WorkshopHUD::OnRobotOverlayButtonClick() {
    GivePressFeedback(GameSound::ClickActiveButton);
    const std::shared_ptr<RobotContainer> shown = _environment ? _environment->CurrentRobot() : nullptr;
    if (CountSquad() == 0 || !shown) {
        Services().ui.OpenWindowWithLoadingScreenAsync(UIId::SquadWindow);
        return;
    }
    if (Services().robots.GetCurrentRobotId() != shown->Id()) Services().robots.UpdateCurrentRobot(shown->Id());
    Services().ui.OpenWindowWithLoadingScreenAsync(UIId::RobotWindow);
}

void WorkshopHUD::UpdateEntries() {
    _eventsHubButton->SetActive(!_eventHubEntryPointView->GetComposition().Entries().empty());
    _settingsButton->SetActive(Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7));
}

void WorkshopHUD::ShowCurrentRobot() {
    const int count = CountSquad();
    _leftRobotButton->SetActive(count > 1);
    _rightRobotButton->SetActive(count > 1);
    _emptySquadText->SetActive(count == 0);
    const auto robot = count > 0 ? Services().robots.GetCurrentRobotContainer() : nullptr;
    _robotNameText->SetActive(robot != nullptr);
    _robotPower->SetActive(robot != nullptr);
    if (!robot) return;
    _robotNameText->text = robot->Data().name.String();
    _robotPowerText->text = FormattedAmount(robot->GetTotalPower());
}

void WorkshopHUD::SetEnvironment(WorkshopEnvironmentView& environment) { _environment = environment; }
Task<> WorkshopHUD::OpenOverlays() { return _navigation->HandleOpenOverlays(); }

void WorkshopHUD::ShowAnimation() {
    const bool isElsewhere = Services().tutorial.isFtueIntroVideoInProgress || Services().tournament.IsHudOpenPending();
    if (!isElsewhere) Services().audio.PlayMenuMusic();
    _gameModeHubEntryPointView->Refresh();
    _eventHubEntryPointView->Refresh();
    RefreshShopBadge(); // it may change with the time
    SyncCurrentRobotWithSquad();
    _navigation->HandleShown();
    WindowBase::ShowAnimation(); // last, because the animation may end at once
}

void WorkshopHUD::DoShowWindow() { _navigation->HandleShown(); }

void WorkshopHUD::OnLateUpdate() {
    _besideRobot->anchoredPosition = Vector3(-anchoredPosition->x, 0, 0); // a notch moves this window, not the robots

    // Behind a window, nothing moves: it would be drawn again in each frame, although nobody sees it. While one window
    // replaces another, the stage shines through both.
    const auto hides = [](const Node* window) { return window->Exists() && window->group.alpha == 1; };
    const bool isSeen = group.alpha > 0 || std::ranges::none_of(Parent()->Children(), hides);
    if (_environment) _environment->SetActive(isSeen);
    if (!isSeen)
        _breathing.Complete();
    else if (!_breathing.IsPlaying())
        _breathing = Play(BreatheTo(*_battleButton, 1.03f), {.isEndless = true});
}

// If the player has looked at a robot outside the squad, goes back to a robot of the squad.
void WorkshopHUD::SyncCurrentRobotWithSquad() const {
    RobotService& robots = Services().robots;
    const SquadService& squads = Services().squads;
    if (!_environment || squads.IsRobotInSquadById(robots.GetCurrentRobotId())) return;
    const auto& shown = _environment->CurrentRobot();
    const RobotContainers squad = squads.GetSquadRobotContainers();
    if (shown && squads.IsRobotInSquadById(shown->Id()))
        robots.UpdateCurrentRobot(shown->Id());
    else if (!squad.empty())
        robots.UpdateCurrentRobot(squad.front()->Id());
}

void WorkshopHUD::OnStateClosing() {
    Services().audio.StopAmbience();
    Services().audio.RequestUnloadPossibleClips();
}

Task<> OpenWorkshopAsync() {
    const WindowHandle<WorkshopHUD> hud = co_await Services().ui.OpenWindowWithLoadingScreenAsync<WorkshopHUD>();
    if (!hud) throw std::runtime_error("the workshop has no HUD");
    hud->SetEnvironment(CreateWorkshopEnvironmentView());
    co_await hud->OpenOverlays();
}

} // namespace vettle

#include "Features/Battle/SelectionRobotWindowBase.h"

#include "Features/Battle/BackKey.h"
#include "Features/Battle/BattleFinish.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Device/VibrationService.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/SquadData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void PreBattleAlert::ShowAlert(const std::string& text) {
    if (IsActive()) return;
    _alertText->text = text;
    SetActive(true);
    _hiding = Running(CallLater(Seconds(_alertDuration), [this] { SetActive(false); }));
}

void SelectionPlace::Show(bool isFree, bool isSelected) {
    _plusSign->SetActive(isFree);
    _selectedGlow->SetActive(isSelected);
}

void SelectionPlace::DelayPlusSign() {
    _plusSign->group.alpha = 0;
    Sequence appearance;
    appearance.Pause(Seconds(GameConfig::RobotChangeDuration)).Append(FadeTo(*_plusSign, 1, Seconds(0.15)));
    _plusAppears.Start(appearance);
}

void SelectionRobotWindowBase::OnStateOpening() {
    ListenToBattle();
    Listen(Services().gameConfigState.onGameConfigWasChanged, [] {
        if (!Services().tutorial.IsTutorialActive()) Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    });
    OnBackKey(*this, [this] {
        if (!CloseTopPanel()) OnBackButtonClicked();
    });
    SetUpButtons();
    ListenToRobots();
    ListenToRobotList();
    SetSorting(*_places[0].Parent(), SortingLayer::Unit, -1); // behind the robots and their remove buttons
    _multipleWaveContainer->SetActive(false);
    Screen::Current().Reserve({{.height = -_power->OffsetMin().y}});
    UpdateSelection();
}

void SelectionRobotWindowBase::ListenToBattle() {
    using Self = SelectionRobotWindowBase;
    EventService& events = Services().events;
    Listen<&Self::OnInitializeHUD>(events.On<EventType::OnInitializeHUD>());
    Listen<&Self::OnClickedUnit>(events.On<EventType::OnClickedUnit>());
    // Only if the battle was skipped. Otherwise this window is closing, and the battle HUD shows the result.
    const auto showResult = [this](const auto& event) {
        if (GetState() == UIStateType::UIStateClosing) return;
        Close();
        ShowBattleResult(event);
    };
    Listen(events.On<EventType::OnVictory>(), showResult);
    Listen(events.On<EventType::OnDefeat>(), showResult);
    Listen(events.On<EventType::OnUnitsUpdated>(), [this](const auto&) { UpdateSelection(); });
}

void SelectionRobotWindowBase::SetUpButtons() {
    const bool isLesson = Services().tutorial.IsTutorialActive();
    _backButton->OnClick([this] { OnBackButtonClicked(); });
    _homeButton->OnClick([this] { OnHomeButton(); });
    _homeButton->SetActive(!isLesson);
    _confirmSelectionButton->OnClick([this] { OnSelectionConfirmed(); });
    _skipBattleButton->OnClick([this] { OnSkipBattleClicked(); });
    _skipBattleButton->SetActive(IsSkipBattlePossible());
    IgnoreDoubleTaps(*_confirmSelectionButton); // appears where the player has just tapped
    IgnoreDoubleTaps(*_skipBattleButton);
    _previousWavePreviewButton->OnClick([this] { Preview(false); });
    _nextWavePreviewButton->OnClick([this] { Preview(true); });
    _bonusElementTeamInfoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        _squadDescriptionPopup->Show(Services().robots.selectedRobots);
    });
    for (int i = 0; i < _places.Count(); ++i) _places[i].OnClick([this, i] { OnPlaceClicked(i); });
    _selectRobotsButton->OnClick([this] {
        _hasPressedSelectButton = true;
        GivePressFeedback(GameSound::ClickTab);
        _robotListPanel->OnRobotClicked(-1);
    });
    _elementHelperButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_elementHelperButton, {.description = Translate("prebattle_text_elements"),
                                    .anchorPosition = TooltipAnchorPosition::MiddleBottom});
    });
    _modifyButton->SetActive(!isLesson);
    _modifyButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        RobotService& robots = Services().robots;
        const RobotContainers& fighters = robots.selectedRobots;
        if (!fighters.empty() && !HasItem(fighters, robots.GetCurrentRobotContainer()))
            robots.UpdateCurrentRobot(fighters.front()->Id());
        Services().ui.OpenWindowWithLoadingScreenAsync(UIId::RobotWindow);
    });
}

void SelectionRobotWindowBase::ListenToRobots() {
    Listen<&SelectionRobotWindowBase::OnRobotModified>(Services().robots.onRobotUpdated);
    const auto onImproved = [this](const std::shared_ptr<const ModuleContainer>& module) {
        if (const auto robot = Services().robots.GetRobotContainerByAttachedModuleTemplateId(module->TemplateId()))
            OnRobotModified(robot);
    };
    Listen(Services().modules.onModuleLevelUp, onImproved);
    Listen(Services().modules.onModuleRankUp, onImproved);
    Listen(Services().robots.onRobotRemoved, [this](const auto& robot) {
        if (const int place = FindPlace(robot->Id()); place >= 0)
            Services().events.Raise(EventType::OnSelectUnit{.state = false, .id = robot->Id(), .index = place});
    });
    Listen(Services().squads.onSquadUpdated,
           [this](int) { _squadChange.Start([this] { return ApplySquadChangeAsync(); }); });
}

void SelectionRobotWindowBase::ListenToRobotList() {
    using Self = SelectionRobotWindowBase;
    Listen<&Self::UpdatePlaces>(_robotListPanel->onSlotsUpdated);
    Listen<&Self::LiftPlaces>(_robotListPanel->onMoving);
    Listen(_robotListPanel->onMoving, [this](bool isOpening) {
        if (!isOpening) OnRobotListClosed();
    });
    Listen(_robotListPanel->onSlotsCountExceeded,
           [this] { _alertComponent->ShowAlert(Translate("feature_prebattle_hint_team_full")); });
    Listen(_robotListPanel->onSquadEmpty,
           [this] { _alertComponent->ShowAlert(Translate("feature_prebattle_error_text_one_robot_needed")); });
}

// The event comes again when the battle begins, but this window has closed by then.
void SelectionRobotWindowBase::OnInitializeHUD(const EventType::OnInitializeHUD& event) {
    _battle = event.battle;
    _robotListPanel->Initialize(_battle);
    UpdateWaves();
    UpdatePlaces(-1);
}

// Returns the player's first squad. Without a squad, the rarest robots are selected.
RobotContainers SelectionRobotWindowBase::SelectRobotContainers() const {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const SquadSaveData* const squad = player ? player->Squads().TryGetSquad(GameConfig::DefaultSquadIndex) : nullptr;
    if (!squad) return Services().robots.GetRobotContainers();
    RobotContainers robots;
    for (const Text& id : squad->robots) robots.push_back(Services().robots.GetRobotContainerById(id));
    return robots;
}

void SelectionRobotWindowBase::AutoSetUpUnits() {
    const RobotContainers robots = _squad = SelectRobotContainers();
    for (int place = 0; place < std::min<int>(std::ssize(robots), GameConfig::MaxUnitsInTeam); ++place) {
        if (!robots[place]) continue;
        Services().robots.AddSelectRobot(robots[place]);
        Services().events.Raise(EventType::OnSelectUnit{.state = true, .id = robots[place]->Id(), .index = place});
    }
    UpdateSelection();
}

// The player can change the squad in a window above this one. A robot that moves to another place leaves its old place
// first, so this waits a frame for both changes.
Task<> SelectionRobotWindowBase::ApplySquadChangeAsync() {
    co_await NextFrame();
    if (!_battle || GetState() == UIStateType::UIStateClosing || SelectRobotContainers() == _squad) co_return;
    for (const UnitPtr& unit : Units(_battle->player.units))
        Services().events.Raise(EventType::OnSelectUnit{
            .state = false, .id = unit->id, .index = unit->positionIndex, .keepPositions = true});
    AutoSetUpUnits();
}

void SelectionRobotWindowBase::OnPlaceClicked(int place) {
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
    _robotListPanel->OnRobotClicked(place);
}

void SelectionRobotWindowBase::UpdatePlaces(int selected) {
    if (!_battle) return;
    for (int i = 0; i < _places.Count(); ++i) {
        const UnitPtr& unit = _battle->player.slots.at(i);
        _places[i].Show(!unit, i == selected);
        const Text before = std::exchange(_places[i].robot, unit ? unit->id : Text());
        if (!unit && FindPlace(before) >= 0) _places[i].DelayPlusSign();
    }
    const bool isComplete = std::ssize(Services().robots.selectedRobots) == GameConfig::MaxUnitsInTeam;
    if (isComplete && selected >= 0 && _hasPressedSelectButton) _notificationsHandler->ShowSquadCompletedNotification();
    UpdateSelection();
}

int SelectionRobotWindowBase::FindPlace(const Text& robot) const {
    if (!_battle || GetState() == UIStateType::UIStateClosing) return -1;
    const auto& slots = _battle->player.slots;
    const auto slot = std::ranges::find_if(slots, [&](const auto& unit) { return unit && unit->id == robot; });
    return slot == slots.end() ? -1 : static_cast<int>(slot - slots.begin());
}

// Places the robot again, so that the battle uses its new parts.
void SelectionRobotWindowBase::OnRobotModified(const std::shared_ptr<RobotContainer>& robot) {
    const int place = FindPlace(robot->Id());
    if (place < 0) return;
    EventService& events = Services().events;
    events.Raise(EventType::OnSelectUnit{.state = false, .id = robot->Id(), .index = place, .keepPositions = true});
    Services().robots.AddSelectRobot(robot, place);
    events.Raise(EventType::OnSelectUnit{.state = true, .id = robot->Id(), .index = place, .keepPositions = true});
}

void SelectionRobotWindowBase::LiftPlaces(bool isLifted) {
    constexpr Duration kLength = Seconds(GameConfig::WindowDurationAnim);
    float lowestFeet = 0;
    for (int i = 0; i < _places.Count(); ++i)
        lowestFeet = std::min(lowestFeet, GetUnitPlace(Team::Player, i, 1, EnemyLayout::Default).feet.y);
    const float listTop = _robotListPanel->Size().y - Size().y / 2;
    const float lift = isLifted ? std::max(0.0f, listTop - lowestFeet) : 0;
    Node& places = *_places[0].Parent();
    _lift.Start(MoveAxis(places, places.anchoredPosition, &Vector3::y, lift, kLength));
    Services().cameras.ExtensionCameraOffset({0, -lift / kUnitsPerMetre, 0}, kLength);
}

void SelectionRobotWindowBase::UpdateSelection() {
    const RobotContainers& selected = Services().robots.selectedRobots;
    _confirmSelectionButton->SetSubViewsState(!selected.empty());
    _skipBattleButton->SetSubViewsState(!selected.empty());
    // Only the open list announces changes, because a robot that is improved leaves its place for a moment, too.
    const bool isChoosing = GetState() == UIStateType::UIStateOpened && _robotListPanel->IsOpen();
    _squadElementsHandler->InitializeFromRobotContainers(selected, false);
    _elementsOnList->InitializeFromRobotContainers(selected, isChoosing);
    UpdatePower();
}

void SelectionRobotWindowBase::UpdatePower() {
    _power->SetActive(_battle != nullptr);
    if (!_battle) return;
    const int ours = _battle->player.GetTeamPower();
    const int theirs = _battle->enemy->GetTeamPower();
    _playerPowerText->text = FormattedAmount(ours);
    _playerPowerText->color = Stage::Current().look.GetColor(ours > theirs ? "ink" : "warmEye");
    _enemyPowerText->text = FormattedAmount(theirs) + GetEnemyPowerSuffix();
}

void SelectionRobotWindowBase::UpdateWaves() {
    const int waves = _battle->enemy->MaxWaves();
    const int wave = _battle->enemy->WaveIndex();
    _multipleWaveContainer->SetActive(IsWaveBarRequired());
    _previousWavePreviewButton->SetActive(wave > 0);
    _nextWavePreviewButton->SetActive(wave < waves - 1);
    _previewWaveText->text = Translate("feature_battle_screen_wave", wave + 1, waves);
}

void SelectionRobotWindowBase::Preview(bool isNext) {
    if (!_battle) return;
    GivePressFeedback(GameSound::ClickTab);
    isNext ? _battle->enemy->PreviewNextWave() : _battle->enemy->PreviewPreviousWave();
    UpdateWaves();
}

void SelectionRobotWindowBase::OnClickedUnit(const EventType::OnClickedUnit& event) {
    if (!_battle || _battle->IsBattleStarted()) return; // the window is closing
    if (const int place = FindPlace(event.id); place >= 0) return OnPlaceClicked(place);
    GivePressFeedback(GameSound::ClickTab);
    Services().ui.OpenWindowWithLoadingScreenAsync<UnitsInfoWindow>(
        {.parameter = UnitsInfoWindowParams{{event.robotContainer}}});
}

bool SelectionRobotWindowBase::HasRobots() {
    if (!Services().robots.selectedRobots.empty()) return true;
    GivePressFeedback(GameSound::ClickTab);
    _alertComponent->ShowAlert(Translate("feature_prebattle_error_text_one_robot_needed"));
    return false;
}

// Ignores a second press, and a press after the skip button.
void SelectionRobotWindowBase::OnSelectionConfirmed() {
    if (GetState() == UIStateType::UIStateClosing || _isSkipping || !HasRobots()) return;
    if (const std::string reason = FindStartObstacle(); !reason.empty()) {
        GivePressFeedback(GameSound::ClickTab);
        return _alertComponent->ShowAlert(reason);
    }
    GivePressFeedback(GameSound::ClickPlayButton);
    ConfirmSelectionAsync();
    Close();
}

void SelectionRobotWindowBase::OnSkipBattleClicked() {
    if (GetState() == UIStateType::UIStateClosing || _isSkipping || !HasRobots()) return;
    GivePressFeedback(GameSound::ClickPlayButton);
    _isSkipping = true;
    _confirmSelectionButton->interactable = _skipBattleButton->interactable = false;
    SkipBattleAsync();
}

Task<> SelectionRobotWindowBase::SkipBattleAsync() {
    LogError("SkipBattle not implemented in " + name + ". Ignoring");
    return NextFrame();
}

bool SelectionRobotWindowBase::CloseTopPanel() {
    if (_squadDescriptionPopup->IsActive()) {
        _squadDescriptionPopup->SetActive(false);
        return true;
    }
    if (_isListPermanent || !_robotListPanel->IsOpen()) return false;
    _robotListPanel->Close();
    return true;
}

void SelectionRobotWindowBase::OpenPermanentRobotList() {
    _isListPermanent = true;
    _robotListPanel->OnRobotClicked(-1);
}

void SelectionRobotWindowBase::OnBackButtonClicked() { OnHomeButton(); }

void SelectionRobotWindowBase::OnHomeButton() {
    GivePressFeedback(GameSound::ClickTab);
    Close();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

void SelectionRobotWindowBase::AskToLeave(std::function<void()> onLeave, const char* question) {
    if (!Services().input.GetInputState()) return;
    GivePressFeedback(GameSound::ClickTab);
    Services().popups.EnqueueLast<LeaveBattlePopUp>(
        {.battle = _battle, .onLeave = std::move(onLeave), .question = question});
}

} // namespace vettle

#include "Features/Robots/SquadWindow.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Texts/Amounts.h"
#include "Services/Utils/Lists.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/SquadData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

constexpr Duration kLength = Seconds(GameConfig::DurationAnim);
constexpr float kSinkDistance = 220; // how far a robot sinks when it leaves

static RobotContainers GetRobotsBySlot() {
    RobotContainers robots(3);
    if (const SquadSaveData* const squad =
            Services().backend.Player().Squads().TryGetSquad(SquadService::GetActiveSquadIndex()))
        std::ranges::transform(squad->robots | std::views::take(robots.size()), robots.begin(),
                               [](const Text& id) { return Services().robots.GetRobotContainerById(id); });
    return robots;
}

// A place of the squad

void SquadRobotSlot::OnCreated() {
    _robotView->isOnStage = true;
    _removeButton->OnClick([this] { onRemoveClicked.Raise(); });
    _squadBadge->ShowWhile([this] { return _robot && IsNotificationNeededForRobot(*_robot); });
    ShowModification(false, false);
}

void SquadRobotSlot::Show(RobotPtr robot, Duration length) {
    const bool isNew = robot && (!_robot || _robot->Id() != robot->Id());
    const bool hasLeft = _robot && !robot;
    _robot = std::move(robot);
    _uiContainer->SetActive(_robot != nullptr);
    _hologramFading.Start(FadeTo(*_hologram, _robot ? 0 : 1.0f, length));
    if (!_robot) return hasLeft ? Leave(length * 2) : _robotView->FadeOutRobot({});
    StandUp();
    _robotView->UpdateSkins(*_robot);
    _nameText->text = _robot->Data().name.String();
    _powerText->Show(_robot->GetTotalPower());
    _itemElementTypeSprite->UpdateElementSprite(_robot->GetElementType());
    _shieldIcon->SetActive(GetDefenceSquadRobots(Services().backend.Player()).Contains(_robot->Id()));
    _squadBadge->Refresh();
    if (!isNew) return;
    _robotView->FadeInRobot(length);
    _robotView->PopIn(length);
}

// The robot sinks into the ground and shrinks.
void SquadRobotSlot::Leave(Duration length) {
    if (!_home) _home = _robotView->anchoredPosition;
    _robotView->FadeOutRobot(length);
    Sequence leaving;
    leaving.Append(ScaleTo(*_robotView, 0.2f, length).With(Ease::InQuad))
        .Join(MoveAxis(*_robotView, _robotView->anchoredPosition, &Vector3::y, _home->y - kSinkDistance, length));
    _leaving.Start(leaving, {.onCompleted = [this] { StandUp(); }});
}

void SquadRobotSlot::StandUp() {
    _leaving.Kill();
    if (_home) _robotView->anchoredPosition = *_home;
    _robotView->scale = Vector3(1, 1, 1);
}

void SquadRobotSlot::ShowModification(bool isModifying, bool isChosen) {
    const bool isMarked = isModifying && isChosen;
    _removeButton->SetActive(isModifying && _robot);
    _selection->SetActive(isMarked);
    _uiContainer->SetBox(isMarked ? "chosenPlate" : "cell");
    _robotView->ClearHighlight();
    _robotView->SetPose(isMarked ? RobotPose::Cheer : RobotPose::Stand, 0.5f);
    if (isMarked && _robot) _robotView->HighlightRobot();
}

// The window

void SquadWindow::OnStateOpening() {
    for (int i = 0; i < _slots.Count(); ++i) {
        _slots[i].OnClick([this, i] { OnSlotPressed(i); });
        Listen(_slots[i].onRemoveClicked, [this, i] { OnRemovePressed(i); });
    }
    _createRobotButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        OpenRobotWindow(true);
    });
    _rosterButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        Services().ui.OpenWindow(UIId::RosterWindow);
    });
    _modifyButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        ChangeModificationState(true);
        const auto free = Services().squads.TryGetFirstFreeSlotIndex(SquadService::GetActiveSquadIndex());
        SetActiveSlot(free.value_or(0));
    });
    _closeModifyButton->OnClick([this] {
        if (_cardsMoving.IsPlaying()) return; // the second tap of a double tap on "Change squad"
        GivePressFeedback(GameSound::ClickBack);
        ChangeModificationState(false);
    });
    _descriptionPopupButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        _squadDescriptionPopup->Show(GetRobotsBySlot());
    });
    _cards->isSelected = [](const RobotPtr& robot) { return Services().squads.IsRobotInSquadById(robot->Id()); };
    Listen<&SquadWindow::OnCardPressed>(_cards->onPressed);
    // A robot that moves to another place leaves its old place first. Waiting a frame combines both changes.
    const auto refresh = [this](const auto&) { _refreshing = Running(CallLater({}, [this] { Refresh(kLength); })); };
    Listen(Services().squads.onSquadUpdated, refresh);
    Listen(Services().robots.onRobotUpdated, refresh);
    Listen(Services().robots.onRobotRemoved, refresh);
    Listen(Services().modules.onModuleLevelUp, refresh);
    Listen(Services().modules.onModuleRankUp, refresh);
    Listen(Services().gameConfigState.onGameConfigWasChanged, [] {
        if (!Services().tutorial.IsTutorialActive()) Services().ui.CloseAllWindowsWithExceptions();
    });
    _powerChange->group.alpha = 0;
    _robotCards->SetActive(false);
    _cards->Fill();
    Refresh({});
}

void SquadWindow::Refresh(Duration length) {
    const RobotContainers robots = GetRobotsBySlot();
    for (int i = 0; i < _slots.Count(); ++i) _slots[i].Show(robots[static_cast<std::size_t>(i)], length);
    SetActiveSlot(_activeSlot);
    _squadElementsHandler->InitializeFromRobotContainers(robots, length > Duration());
    _cards->UpdateMarks();
    const int power = GetSquadPower(robots), before = std::exchange(_power, power);
    if (length == Duration()) return _squadPower->Show(power);
    if (power != before) _settling.Start([=, this] { return CountPowerAsync(before); });
}

Task<> SquadWindow::CountPowerAsync(int before) {
    Services().audio.PlaySound(_power > before ? GameSound::CharacteristicsUp : GameSound::CharacteristicsDown);
    _squadPower->CountTo(before, _power, Color()); // red would be hard to read on the blue background
    _powerChangeText->text = FormattedChange(_power - before);
    _powerChange->color = Stage::Current().look.GetColor(_power > before ? "good" : "bad");
    _powerChange->group.alpha = 1;
    co_await Delay(Seconds(1.5));
    _squadPower->Show(_power);
    _powerChangeFading.Start(FadeTo(*_powerChange, 0, kLength));
}

// The stage shrinks to make room for the list of robots.
void SquadWindow::ChangeModificationState(bool isModifying) {
    if (std::exchange(_isModifying, isModifying) == isModifying) return;
    _buttonsContainer->SetActive(!isModifying);
    _robotCards->SetActive(true);
    const float hidden = -_robotCards->Size().y;
    if (isModifying) _robotCards->anchoredPosition = Vector3(0, hidden, 0);
    _cardsMoving.Start(
        MoveAxis(*_robotCards, _robotCards->anchoredPosition, &Vector3::y, isModifying ? 0 : hidden, kLength),
        {.onCompleted = [this] { _robotCards->SetActive(_isModifying); }});
    _stageScaling.Start(ScaleTo(*_stage, isModifying ? 0.692f : 1, kLength));
    _stageMoving.Start(MoveAxis(*_stage, _stage->anchoredPosition, &Vector3::y, isModifying ? 108.0f : 0.0f, kLength));
    if (isModifying) _cards->Sort(true);
    SetActiveSlot(_activeSlot);
}

void SquadWindow::SetActiveSlot(int slot) {
    _activeSlot = slot;
    for (int i = 0; i < _slots.Count(); ++i) _slots[i].ShowModification(_isModifying, i == slot);
}

void SquadWindow::OnSlotPressed(int slot) {
    if (_isModifying) {
        GivePressFeedback(GameSound::ClickItem);
        return SetActiveSlot(slot);
    }
    GivePressFeedback(GameSound::ClickTab);
    if (const RobotPtr robot = _slots[slot].Robot()) {
        Services().robots.UpdateCurrentRobot(robot->Id());
        return OpenRobotWindow(false);
    }
    ChangeModificationState(true);
    SetActiveSlot(slot);
}

void SquadWindow::OnRemovePressed(int slot) {
    const RobotPtr robot = _slots[slot].Robot();
    if (!robot) return;
    GivePressFeedback(GameSound::UninstallRobot);
    if (HandleActionOutcome(Services().squads.RemoveRobotFromSquad(robot->Id(), SquadService::GetActiveSquadIndex())))
        _activeSlot = slot; // the next robot takes this place
}

// Moves the robot to the selected place. The robot that is there changes places with one of the squad, but leaves the
// squad for another one. A second tap removes the robot from the squad.
void SquadWindow::OnCardPressed(const RobotPtr& robot) {
    SquadService& squads = Services().squads;
    const int squad = SquadService::GetActiveSquadIndex();
    const RobotContainers robots = GetRobotsBySlot();
    const RobotPtr there = robots[static_cast<std::size_t>(_activeSlot)];
    const int place = FindIndex(robots, [&](const RobotPtr& each) { return each && each->Id() == robot->Id(); });
    const bool isInSquad = place >= 0, isThere = place == _activeSlot;
    GivePressFeedback(isThere ? GameSound::UninstallRobot : GameSound::InstallRobot);
    if (isInSquad && !HandleActionOutcome(squads.RemoveRobotFromSquad(robot->Id(), squad))) return;
    if (isThere || !HandleActionOutcome(squads.AddRobotToSquad(robot->Id(), squad, _activeSlot))) return;
    if (there && isInSquad) {
        HandleActionOutcome(squads.AddRobotToSquad(there->Id(), squad, place));
        Services().robots.UpdateCurrentRobot(robot->Id()); // the workshop shows the robot that was pressed
    }
}

void SquadWindow::OnButtonClose() {
    if (!_isModifying) return WindowBase::OnButtonClose();
    GivePressFeedback(GameSound::ClickBack);
    ChangeModificationState(false);
}

void SquadWindow::OpenRobotWindow(bool isNewRobot) const {
    using enum RobotWindowLayerType;
    Services().ui.OpenWindow(
        UIId::RobotWindow,
        {.parameter = RobotWindowParameter{.layerType = isNewRobot ? CreateRobot : SquadRobot, .isSquadActive = true}});
}

} // namespace vettle

#include "Features/Robots/RobotListPanel.h"

#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void RobotListPanel::OnCreated() {
    _doneButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        if (Services().robots.selectedRobots.empty())
            onSquadEmpty.Raise();
        else
            Close();
    });
    _closePanelButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        Close();
    });
    Listen(Services().events.On<EventType::OnUnitsUpdated>(), [this](const auto&) {
        if (!_battle) return;
        onSlotsUpdated.Raise(_selectedSlot);
        if (IsOpen()) ShowRemoveButtons(true); // a new robot needs its remove button
    });
    Listen(Services().events.On<EventType::OnClickedUnitRemove>(), [this](const EventType::OnClickedUnitRemove& event) {
        if (!_battle || !IsOpen() || IsOpening()) return;
        Services().vibration.PlayPreset(HapticPreset::SoftImpact);
        const auto& slots = _battle->player.slots;
        const auto slot = std::ranges::find(slots, event.unit);
        if (slot != slots.end()) RemoveRobot(static_cast<int>(slot - slots.begin()), true);
        Refresh();
    });
    _list->isSelected = [](const auto& robot) {
        const RobotContainers& selected = Services().robots.selectedRobots;
        return HasItem(selected, robot);
    };
    Listen<&RobotListPanel::OnRobotChosen>(_list->onPressed);
    SetActive(false);
}

void RobotListPanel::Initialize(std::shared_ptr<Battle> battle) {
    if (!_battle) _list->Fill();
    _battle = std::move(battle);
}

void RobotListPanel::OnRobotClicked(int slot) {
    if (!_battle || IsOpening()) return;
    const bool isTaken = slot >= 0 && slot < BattleTeam::MaxUnits && _battle->player.slots.at(slot);
    if (slot >= 0) Services().audio.PlaySound(isTaken ? GameSound::Flip : GameSound::ClickDefault);
    if (isTaken && IsOpen())
        RemoveRobot(slot, true);
    else
        SelectNextFreeSlot(slot);
    if (!IsOpen()) {
        SetActive(true);
        SlideTo(0, Seconds(0.25), false);
    }
    ShowRemoveButtons(true);
    Refresh();
}

void RobotListPanel::ShowRemoveButtons(bool state) const {
    for (const UnitPtr& unit : Units(_battle->player.units)) unit->UpdateRemoveButtonState(state);
}

// A long press only shows information about the robot.
static bool IsLongPress() {
    const Duration pressedAt = Screen::Current().events->LastPress().time;
    return RealNow() - pressedAt >= Seconds(0.8);
}

void RobotListPanel::OnRobotChosen(const std::shared_ptr<RobotContainer>& robot) {
    if (IsOpening() || IsLongPress()) return;
    GivePressFeedback(GameSound::Flip);
    const RobotContainers& selected = Services().robots.selectedRobots;
    const auto& slots = _battle->player.slots;
    if (HasItem(selected, robot)) {
        const auto isHis = [&](const auto& unit) { return unit && unit->id == robot->Id(); };
        const auto slot = std::ranges::find_if(slots, isHis);
        if (slot != slots.end()) RemoveRobot(static_cast<int>(slot - slots.begin()), true);
    } else if (std::ssize(selected) >= BattleTeam::MaxUnits) {
        return onSlotsCountExceeded.Raise();
    } else {
        AddRobotToTeam(robot);
    }
    Refresh();
}

void RobotListPanel::AddRobotToTeam(const std::shared_ptr<RobotContainer>& robot) {
    if (_selectedSlot < 0) SelectNextFreeSlot(-1);
    if (_battle->player.slots.at(_selectedSlot)) RemoveRobot(_selectedSlot, false);
    Services().audio.PlaySound(GameSound::InstallRobot);
    Services().robots.AddSelectRobot(robot, _selectedSlot);
    Services().events.Raise(
        EventType::OnSelectUnit{.state = true, .id = robot->Id(), .index = _selectedSlot, .keepPositions = true});
    SelectNextFreeSlot(-1);
}

// The other robots keep their places until the list closes.
void RobotListPanel::RemoveRobot(int slot, bool withSound) {
    const auto unit = _battle->player.slots.at(slot);
    if (!unit) return;
    if (withSound) Services().audio.PlaySound(GameSound::UninstallRobot);
    Services().events.Raise(
        EventType::OnSelectUnit{.state = false, .id = unit->id, .index = slot, .keepPositions = true});
    SelectNextFreeSlot(slot);
    unit->container->isInSquad = false;
    unit->container->squadElementBonus = {};
}

void RobotListPanel::SelectNextFreeSlot(int preferred) {
    const auto& slots = _battle->player.slots;
    const bool isFree = preferred >= 0 && preferred < BattleTeam::MaxUnits && !slots.at(preferred);
    const auto free = std::ranges::find(slots, nullptr);
    _selectedSlot = isFree ? preferred : free == slots.end() ? -1 : static_cast<int>(free - slots.begin());
    onSlotsUpdated.Raise(_selectedSlot);
}

void RobotListPanel::Refresh() {
    _list->UpdateMarks();
    _doneButton->SetBox(Services().robots.selectedRobots.empty() ? "quiet" : "primary");
}

void RobotListPanel::Close() {
    if (!IsOpen()) return;
    Services().audio.PlaySound(GameSound::Flip);
    ShowRemoveButtons(false);
    _battle->player.UpdateRobotPositions(); // closes the gaps
    _selectedSlot = -1;
    onSlotsUpdated.Raise(-1);
    SlideTo(-Size().y, Seconds(0.15), true);
}

void RobotListPanel::SlideTo(float y, Duration length, bool isLeaving) {
    _isOpen = !isLeaving;
    onMoving.Raise(!isLeaving);
    if (!isLeaving) anchoredPosition = Vector3(anchoredPosition->x, -Size().y, 0);
    _sliding.Start(MoveAxis(*this, anchoredPosition, &Vector3::y, y, length), {.onCompleted = [this, isLeaving] {
                       if (isLeaving) SetActive(false);
                   }});
}

} // namespace vettle

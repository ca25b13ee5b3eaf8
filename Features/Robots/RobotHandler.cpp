#include "Features/Robots/RobotHandler.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/SkinData.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Gestures.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void RobotHandler::OnCreated() {
    for (RobotModuleSlot* const slot : _slots) slot->OnClick([this, slot] { OnSelectModule(*slot, false); });
    const auto press = [this](bool isNext) {
        return [this, isNext] {
            GivePressFeedback(GameSound::ClickDefault);
            Switch(isNext);
        };
    };
    _previousRobotButton->OnClick(press(false));
    _nextRobotButton->OnClick(press(true));
    Listen(_swipeArea->Attach<UIHorizontalSwipeDetector>().onSwipe,
           [this](SwipeDirection direction) { Switch(direction == SwipeDirection::Right); });
    _changeModuleButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        if (_currentSlot) onChangeModule.Raise(_currentSlot->SlotType(), _currentSlot->CurrentState());
    });
    Listen<&RobotHandler::OnRobotUpdated>(Services().robots.onRobotUpdated);
    Listen<&RobotHandler::OnModuleImproved>(Services().modules.onModuleLevelUp);
    Listen<&RobotHandler::OnModuleImproved>(Services().modules.onModuleRankUp);
    _moduleCharacteristics->showsPowerOnRobot = true;
    ShowParts({});
}

void RobotHandler::Execute(const RobotPtr& robot, bool isSquad, ModuleType autoSelect, RobotSortingMode sorting) {
    if (!robot) return;
    _robot = robot;
    _isSquad = isSquad;
    _sorting = sorting;
    DeselectAllSlots();
    _robotInfo->UpdateCharacteristicsWithoutPreview(*robot);
    _switcher.Initialize(robot->Id(), isSquad, sorting);
    _robotView->UpdateSkins(*robot);
    UpdateSlots();
    UpdateSelectedSlot(autoSelect, false);
    UpdateSwitchButtons();
    Services().tutorial.TriggerEvent(TutorialEvent::ModuleSlotsAppeared);
}

void RobotHandler::UpdateSlots() {
    if (!_robot) return;
    for (const auto& module : _robot->GetAllModules())
        _slots[static_cast<int>(ToRobotModule(module->Type()))].UpdateSlot(module->Type(), module);
    if (_currentSlot && _currentSlot->CurrentState() == ModuleSlotState::Attached)
        _moduleCharacteristics->UpdateCharacteristics(_currentSlot->GetModule());
}

void RobotHandler::DeselectAllSlots() {
    for (RobotModuleSlot* const slot : _slots) slot->SetSelectionState(false);
    _currentSlot = nullptr;
}

void RobotHandler::UpdateSelectedSlot(ModuleType type, bool isSilent) {
    if (type == ModuleType::None) return;
    RobotModuleSlot& slot = _slots[static_cast<int>(ToRobotModule(type))];
    if (slot.CurrentState() != ModuleSlotState::Empty) OnSelectModule(slot, isSilent);
}

void RobotHandler::OnSelectModule(RobotModuleSlot& slot, bool isSilent) {
    if (slot.CurrentState() == ModuleSlotState::EmptyNotAvailable) return;
    if (slot.CurrentState() == ModuleSlotState::Empty) { // the previous slot stays selected
        if (!isSilent) onChangeModule.Raise(slot.SlotType(), ModuleSlotState::Empty);
        return;
    }
    for (RobotModuleSlot* const other : _slots) other->SetSelectionState(other == &slot);
    _currentSlot = &slot;
    const auto module = slot.GetModule();
    _moduleCharacteristics->UpdateCharacteristics(module);
    if (!isSilent) onPreviewModule.Raise(slot.SlotType());
    _levelUpHandler->Initialize(module);
}

void RobotHandler::OnRobotUpdated(const RobotPtr& robot) {
    if (!_robot || robot->Id() != _robot->Id()) return;
    _robot = robot;
    _robotView->UpdateSkins(*robot);
    UpdateSlots();
    _robotInfo->UpdateCharacteristicsWithoutPreview(*robot);
}

void RobotHandler::OnModuleImproved(const std::shared_ptr<const ModuleContainer>&) {
    UpdateSlots();
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _robotInfo->UpdateCharacteristicsWithoutPreview(*robot);
}

void RobotHandler::ShowPreview(const std::shared_ptr<const ModuleContainer>& module) {
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _robotInfo->UpdateCharacteristicsWithModulePreview(*robot, module);
}

void RobotHandler::ShowParts(const Parts& parts) {
    _robotInfo->SetActive(parts.robotInfo);
    if (const auto robot = Services().robots.GetCurrentRobotContainer(); parts.robotInfo && robot)
        _robotInfo->UpdateCharacteristicsWithoutPreview(*robot); // ends the preview of a module
    for (RobotModuleSlot* const slot : _slots) slot->SetActive(parts.slots);
    _moduleInfo->SetActive(parts.moduleInfo);
    AllowSwitching(parts.slots);
}

void RobotHandler::MarkSlot(ModuleType type) {
    for (RobotModuleSlot* const slot : _slots) slot->SetSelectionState(slot->SlotType() == type);
}

void RobotHandler::SetRoomReserved(bool isReserved) {
    if (std::exchange(_hasMadeRoom, isReserved) == isReserved) return;
    _makingRoom.Start(MotionOf(*this, isReserved ? "RobotMakesRoom" : "RobotTakesRoom"));
}

void RobotHandler::AllowSwitching(bool isAllowed) {
    _canSwitch = isAllowed;
    _swipeArea->SetActive(isAllowed);
    UpdateSwitchButtons();
}

void RobotHandler::Switch(bool isNext) {
    const RobotPtr before = _robot;
    const RobotPtr robot = isNext ? _switcher.MoveNext() : _switcher.MovePrevious();
    if (!robot) return;
    if (before) AnimateSwitch(*before, isNext ? 1 : -1);
    Execute(robot, _isSquad, ModuleType::None, _sorting);
    onChangeRobot.Raise();
}

// The previous robot leaves to one side, and the next one comes from the other.
void RobotHandler::AnimateSwitch(const RobotContainer& before, float side) {
    constexpr Duration kLength = Seconds(GameConfig::DurationAnim);
    const Vector3 offset(side * _robotOffsetSwitch, 0);
    auto& leaving = Build<RobotPortrait>(*_robotView->Parent(), "leavingRobot");
    leaving.SetSiblingIndex(_robotView->SiblingIndex());
    leaving.UpdateSkins(before);
    leaving.SetSize(_robotView->Size());
    leaving.SetLocalPosition(_robotView->LocalPosition());
    leaving.scale = *_robotView->scale;
    Play(MoveLocalTo(leaving, leaving.LocalPosition() - offset, kLength));
    leaving.FadeOutRobot(kLength);
    leaving.DestroyAfter(kLength);
    KillTweensOf(_robotView); // the robot may still be moving
    _robotView->SetLocalPosition(_robotView->LocalPosition() + offset);
    _robotView->group.alpha = 0;
    _robotView->FadeInRobot(kLength);
}

void RobotHandler::UpdateSwitchButtons() {
    _previousRobotButton->SetActive(_canSwitch && _switcher.CanMovePrevious());
    _nextRobotButton->SetActive(_canSwitch && _switcher.CanMoveNext());
}

} // namespace vettle

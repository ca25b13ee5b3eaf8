#pragma once

#include "Features/Robots/Modules/ModuleLevelUpHandler.h"
#include "Features/Robots/RobotModuleSlot.h"
#include "Features/Robots/RobotSwitcher.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RobotCharacteristics.h"

namespace vettle {

// An invisible area that catches touches.
class TouchArea : public View {
public:
    bool CatchesTouches() const override { return true; }
};

// The current robot with its slots, and the module in the selected slot. All sections of the robot window share it.
class RobotHandler : public View {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void Initialize(RobotPortrait& robotView) {
        _robotView = &robotView;
        _levelUpHandler->SetRobotView(robotView);
    }
    void Execute(const RobotPtr& robot, bool isSquad, ModuleType autoSelect, RobotSortingMode sorting);

    void UpdateSlots();
    void UpdateSelectedSlot(ModuleType type, bool isSilent); // does nothing if the slot is empty
    void DeselectAllSlots();
    void UpdateCurrencyBar(bool isShown) { _currencyComponent->Node::SetActive(isShown); }
    void ShowPreview(const std::shared_ptr<const ModuleContainer>& module);
    void ShowPowerChange(int difference) { _robotInfo->ShowPowerChange(difference); }
    void MarkSlot(ModuleType type);        // the slot for which the player is selecting a module
    void SetRoomReserved(bool isReserved); // moves everything up, so that a list fits below
    bool Shows(const RobotContainer& robot) const { return _robot && _robot->Id() == robot.Id(); }

    // keeps the order for the arrows
    void ReplaceRobot(const RobotPtr& robot) { Execute(robot, _isSquad, ModuleType::None, _sorting); }

    struct Parts {
        bool robotInfo = false, slots = false, moduleInfo = false;
    };
    void ShowParts(const Parts& parts);  // hides the others
    void AllowSwitching(bool isAllowed); // to another robot, with the arrows or a swipe

    RobotModuleSlot* CurrentModuleSlot() const { return _currentSlot; } // null: no slot is selected

    Event<> onChangeRobot;                             // the player has switched to another robot
    Event<ModuleType, ModuleSlotState> onChangeModule; // the player wants to replace the module in this slot
    Event<ModuleType> onPreviewModule;                 // the player has selected the module in this slot

private:
    void OnCreated() override;
    void OnRobotUpdated(const RobotPtr& robot);
    void OnModuleImproved(const std::shared_ptr<const ModuleContainer>& module);
    void OnSelectModule(RobotModuleSlot& slot, bool isSilent);
    void Switch(bool isNext);
    void AnimateSwitch(const RobotContainer& before, float side);
    void UpdateSwitchButtons();

    RobotPortrait* _robotView = nullptr;
    RobotPtr _robot;
    RobotModuleSlot* _currentSlot = nullptr;
    RobotSwitcher _switcher;
    bool _isSquad = false;
    bool _canSwitch = true;
    bool _hasMadeRoom = false;
    LatestTween _makingRoom;
    RobotSortingMode _sorting{};

    Setting<float> _robotOffsetSwitch{this, "robotOffsetSwitch", 480}; // distance between two robots
    Part<TouchArea> _swipeArea{this, "swipeArea"};
    Part<UIItemRobotBaseCharacteristics> _robotInfo{this, "robotInfo"};
    PartList<RobotModuleSlot> _slots{this, "slots", 6};
    Part<Button> _previousRobotButton{this, "previousRobotButton"};
    Part<Button> _nextRobotButton{this, "nextRobotButton"};
    Part<View> _moduleInfo{this, "moduleInfo"};
    Part<ModulePanel> _moduleCharacteristics{this, "moduleCharacteristics", Required, "moduleInfo"};
    Part<Button> _changeModuleButton{this, "changeModuleButton", Required, "moduleInfo"};
    Part<ModuleLevelUpHandler> _levelUpHandler{this, "levelUpHandler", Required, "moduleInfo"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
};

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

VETTLE_ENUM(ModuleEquippedPopupState, ModuleInfo, EquipSkeleton, UnEquipSkeleton, ModuleEquipped);

struct ModuleEquippedPopupPayload {
    std::shared_ptr<const ModuleContainer> module;
    std::shared_ptr<RobotContainer> robot; // that has it
    ModuleEquippedPopupState state{};
};

// Shows who has a module. But for `ModuleInfo` it asks whether it shall be taken from him, and answers yes or no.
class ModuleEquippedPopup : public PopupViewBase<ModuleEquippedPopupPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _defenceIcon{this, "defenceIcon"};
    Part<Label> _robotName{this, "robotName"};
    Part<Label> _robotPower{this, "robotPower"};
    Part<Label> _dismantleModulesInfo{this, "dismantleModulesInfo"};
    Part<View> _squadHolder{this, "squadHolder"};
    Part<View> _buttonsHolder{this, "buttonsHolder"};
    Part<Button> _cancelButton{this, "cancelButton", Required, "buttonsHolder"};
    Part<Button> _equipButton{this, "equipButton", Required, "buttonsHolder"};
    Part<Button> _unEquipButton{this, "unEquipButton", Required, "buttonsHolder"};
    Part<Button> _closeButton{this, "closeButton"};
};

// Any end without a yes is a no.
Task<bool> AskForModuleAsync(ModuleEquippedPopupPayload payload);

} // namespace vettle

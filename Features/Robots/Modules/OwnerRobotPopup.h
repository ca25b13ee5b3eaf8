#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotCharacteristics.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIItemRobotSetBonusBar.h"

namespace vettle {

struct OwnerRobotPayload {
    std::shared_ptr<RobotContainer> robot;
    std::string title;
    std::string question = {};    // empty: the pop-up only informs the player
    std::string confirmText = {}; // text of the button that confirms
    bool isAboutArtifact = false;
};

// Shows the robot that has a module or an artifact, and asks whether to take it from that robot.
class OwnerRobotPopup : public PopupViewBase<OwnerRobotPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _defenceIcon{this, "defenceIcon"};
    Part<Label> _robotName{this, "robotName"};
    Part<Label> _robotPower{this, "robotPower"};
    PartList<UiItemSingleElementBonusView> _elements{this, "elements", 3};
    Setting<float> _setBonusHeight{this, "setBonusHeight", 240}; // additional height for the set bonus
    Setting<float> _buttonsHeight{this, "buttonsHeight", 130};   // height to remove if there is no question
    // the robot's set bonuses, which it may lose
    Part<UIItemExtendedRobotSetBonusBar> _setBonusBar{this, "setBonusBar"};
    Part<Label> _question{this, "question"};
    Part<View> _squadHolder{this, "squadHolder"};
    Part<View> _buttonsHolder{this, "buttonsHolder"};
    Part<Button> _cancelButton{this, "cancelButton", Required, "buttonsHolder"};
    Part<Button> _equipButton{this, "equipButton", Required, "buttonsHolder"};
    Part<Button> _closeButton{this, "closeButton"};
};

VETTLE_ENUM(ModuleEquippedPopupState, ModuleInfo, EquipSkeleton, UnEquipSkeleton, ModuleEquipped);

// Return true only if the player confirms.
Task<bool> ShowModuleOwnerAsync(std::shared_ptr<const ModuleContainer> module, std::shared_ptr<RobotContainer> owner,
                                ModuleEquippedPopupState state);
Task<bool> ShowArtifactOwnerAsync(ArtifactItem artifact, std::shared_ptr<RobotContainer> owner, bool asksToEquip);

} // namespace vettle

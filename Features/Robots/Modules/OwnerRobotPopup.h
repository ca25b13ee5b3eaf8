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
    std::string question = {}; // none: the player is only told
    std::string yes = {};      // on the button that takes it
    bool isAboutArtifact = false;
};

// Shows who has something that the player wants, and asks whether it shall be taken from him.
class OwnerRobotPopup : public PopupViewBase<OwnerRobotPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _defenceIcon{this, "defenceIcon"};
    Part<Label> _robotName{this, "robotName"};
    Part<Label> _robotPower{this, "robotPower"};
    PartList<UiItemSingleElementBonusView> _elements{this, "elements", 3};
    Setting<float> _setBonusHeight{this, "setBonusHeight", 240};            // that the bar needs
    Setting<float> _buttonsHeight{this, "buttonsHeight", 130};              // that nobody needs who is only told
    Part<UIItemExtendedRobotSetBonusBar> _setBonusBar{this, "setBonusBar"}; // what he may lose
    Part<Label> _question{this, "question"};
    Part<View> _squadHolder{this, "squadHolder"};
    Part<View> _buttonsHolder{this, "buttonsHolder"};
    Part<Button> _cancelButton{this, "cancelButton", Required, "buttonsHolder"};
    Part<Button> _equipButton{this, "equipButton", Required, "buttonsHolder"};
    Part<Button> _closeButton{this, "closeButton"};
};

VETTLE_ENUM(ModuleEquippedPopupState, ModuleInfo, EquipSkeleton, UnEquipSkeleton, ModuleEquipped);

// Any end without a yes is a no.
Task<bool> AskForModuleAsync(std::shared_ptr<const ModuleContainer> module, std::shared_ptr<RobotContainer> owner,
                             ModuleEquippedPopupState state);
Task<bool> AskForArtifactAsync(ArtifactItem artifact, std::shared_ptr<RobotContainer> owner, bool isWanted);

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct RobotDisassemblePopupPayload {
    std::shared_ptr<RobotContainer> robot;
};

// Asks whether to disassemble the robot. Returns true only if the player confirms.
class RobotDisassemblePopup : public PopupViewBase<RobotDisassemblePopupPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Label> _robotName{this, "robotName"};
    Part<Label> _description{this, "description"};
    Part<Button> _cancelButton{this, "cancelButton"};
    Part<Button> _disassembleButton{this, "disassembleButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle

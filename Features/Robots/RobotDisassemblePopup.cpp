#include "Features/Robots/RobotDisassemblePopup.h"

#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void RobotDisassemblePopup::DoInitialize() {
    _robot->UpdateSkins(*payload.robot);
    _robotName->text = payload.robot->Data().name.String();
    CloseOn(*_closeButton);
    const auto answer = [this](Button& button, GameSound sound, bool isConfirmed) {
        button.OnClick([this, sound, isConfirmed] {
            GivePressFeedback(sound);
            CloseWithResultAsync(isConfirmed);
        });
    };
    IgnoreAccidentalTaps(*_disassembleButton);
    answer(*_cancelButton, GameSound::ClickBack, false);
    answer(*_disassembleButton, GameSound::ClickTab, true);
}

} // namespace vettle

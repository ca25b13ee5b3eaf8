#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupAnimation.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct ModalChoicePayload {
    std::string header;
    std::string description;
    std::string confirmText;
    std::string rejectText;
};

// Asks the player to confirm something that cannot be undone:
//     if ((co_await Services().popups.EnqueueFirst<ModalChoicePopup>({...}).AwaitClosed()).output) Leave();
// The output is false if the pop-up closes in any other way.
class ModalChoicePopup : public PopupViewBase<ModalChoicePayload, bool> {
private:
    void DoInitialize() override;
    void Choose(bool isConfirmed);

    Part<View> _panel{this, "panel"};
    Part<Label> _headerText{this, "headerText", Required, "panel"};
    Part<Label> _descriptionText{this, "descriptionText", Required, "panel"};
    Part<Button> _rejectButton{this, "rejectButton", Required, "panel"};
    Part<Button> _confirmButton{this, "confirmButton", Required, "panel"};
};

} // namespace vettle

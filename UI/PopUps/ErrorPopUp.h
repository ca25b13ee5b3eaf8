#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

struct ErrorPopUpPayload {
    std::string titleText, descriptionText; // already translated
};

class ErrorPopUp : public PopupViewBase<ErrorPopUpPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<Button> _closeButton{this, "closeButton"};
};

// Tells the player that something failed. The default text asks the player to try again. The pop-up waits until those
// before it are closed.
PopupHandle<ErrorPopUp> ShowErrorPopup(std::string title = {}, std::string description = {});
// Answers something that the player has just pressed. Appears at once, in front of the current pop-up.
void ShowAnswerPopup(std::string title, std::string text);
PopupHandle<ErrorPopUp> ShowSynchronizationErrorPopup(); // the game must synchronize with the server first

} // namespace vettle

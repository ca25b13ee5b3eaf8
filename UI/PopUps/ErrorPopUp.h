#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

struct ErrorPopUpPayload {
    std::string titleText, descriptionText; // in the player's language
};

class ErrorPopUp : public PopupViewBase<ErrorPopUpPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<Button> _closeButton{this, "closeButton"};
};

// Tells the player that something could not be done; without texts, that it should be tried again. It waits behind the
// pop-ups that are there already.
PopupHandle<ErrorPopUp> ShowErrorPopup(std::string title = {}, std::string description = {});
// What he has pressed for, and waits to hear: it comes at once, before the pop-up on which he has pressed.
void ShowAnswerPopup(std::string title, std::string text);
PopupHandle<ErrorPopUp> ShowSynchronizationErrorPopup(); // the game has to catch up with the server first

} // namespace vettle

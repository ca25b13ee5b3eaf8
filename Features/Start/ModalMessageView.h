#pragma once

#include "Features/Start/PanelView.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "UI/Controls/ButtonAudioClicker.h"

namespace vettle {

VETTLE_ENUM(IconType, None, Orange, Yellow, Red);

struct ModalMessageModel {
    std::string headerText;
    std::string description;
    std::string buttonText = {}; // empty: no button, so that only the caller can close it
    IconType iconType = IconType::None;
    bool isActiveSpinner = false;
};

// The texts of a message, as localization keys.
struct ModalMessageTexts {
    const char* header;
    const char* description;
    const char* button = nullptr;
    IconType icon = IconType::None;
    bool hasSpinner = false;

    ModalMessageModel Translated() const;
};

// A message with a header, a text, and either a button or a spinner.
class ModalMessageView : public PanelView<ModalMessageModel> {
public:
    Task<> WaitUntilApproved(); // ends at once if the button was pressed before
    Event<> onApproveButtonClicked;

private:
    void InitializeView() override;

    Part<Image> _headerImage{this, "headerImage", Required, "panel"};
    Part<Label> _headerText{this, "headerText", Required, "panel"};
    Part<Label> _descriptionText{this, "descriptionText", Required, "panel"};
    Part<SpinnerAnimation> _spinnerAnimation{this, "spinnerAnimation", Required, "panel"};
    Part<ButtonAudioClicker> _button{this, "button", Required, "panel"};
    bool _approved = false;
};

OwnedView<ModalMessageView> OpenModalMessage(ModalMessageModel model);

// Ends when the player has pressed the button. The message closes if its caller is cancelled.
Task<> ShowModalMessageAsync(ByWaiter, ModalMessageModel model);

// The button opens a letter to the support. Then the message appears again, so that the player can't get past it.
Task<> ShowSupportPopupAsync(ModalMessageModel model);
Task<> OpenErrorProgressPopupAsync(); // if saved progress can't be used; always in English

} // namespace vettle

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
    std::string buttonText = {}; // none: there is nothing to press, and only its opener can close it
    IconType iconType = IconType::None;
    bool isActiveSpinner = false;
};

// What a pop-up says, by the keys of its texts.
struct ModalMessageTexts {
    const char* header;
    const char* description;
    const char* button = nullptr;
    IconType icon = IconType::None;
    bool hasSpinner = false;

    ModalMessageModel Translated() const;
};

// A header, a sentence, and one button or a spinner.
class ModalMessageView : public PanelView<ModalMessageModel> {
public:
    Task<> WaitUntilApproved(); // at once when the button was pressed before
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

Shown<ModalMessageView> OpenModalMessage(ModalMessageModel model);

// Shows it until the player has pressed its button. It goes with whoever waits for it.
Task<> ShowModalMessageAsync(ByWaiter, ModalMessageModel model);

// Comes back after every press, which opens a letter to the support: nobody gets past it.
Task<> ShowSupportPopupAsync(ModalMessageModel model);
Task<> OpenErrorProgressPopupAsync(); // for progress that can't be used; in English, whatever the player's language

} // namespace vettle

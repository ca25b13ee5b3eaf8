#pragma once

#include "Platform/Engine/UI/InputField.h"
#include "UI/Controls/ButtonAudioClicker.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

// Lets a developer enter the token of a test account. The result is the token, or none if the pop-up is closed.
class EnterDevelopmentTokenPopup : public PopupViewBase<NoPopupPayload, std::string> {
private:
    void DoInitialize() override;

    Part<InputField> _tokenInputField{this, "tokenInputField"};
    Part<ButtonAudioClicker> _signInButton{this, "signInButton"};
    Part<ButtonAudioClicker> _closeButton{this, "closeButton"};
};

// Asks for the token and signs in with it. Only for builds that accept cheats.
Task<> SignInWithDevelopmentTokenAsync();

} // namespace vettle

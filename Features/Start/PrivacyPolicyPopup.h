#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "UI/Controls/HyperlinkText.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

// The player can close it only by agreeing.
class PrivacyPolicyPopup : public PopupViewBase<> {
public:
    Task<> WaitForAgreementAsync();

private:
    void DoInitialize() override;
    void ShowText();

    Part<View> _panel{this, "panel"};
    Part<PrivacyPolicyHyperlinkHandler> _agreementText{this, "agreementText", Required, "panel"};
    Part<Button> _acceptButton{this, "acceptButton", Required, "panel"};
    AudioSource _click; // plays the button's sound, because the game's sounds are not loaded yet
    bool _isAgreed = false;
};

} // namespace vettle

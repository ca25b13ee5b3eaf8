#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "UI/Controls/HyperlinkText.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

// Has no way out but to agree.
class PrivacyPolicyPopup : public PopupViewBase<> {
public:
    Task<> WaitForAgreementAsync();

private:
    void DoInitialize() override;
    void ShowText();

    Part<View> _panel{this, "panel"};
    Part<PrivacyPolicyHyperlinkHandler> _agreementText{this, "agreementText", Required, "panel"};
    Part<Button> _acceptButton{this, "acceptButton", Required, "panel"};
    AudioSource _click; // its own: it comes before the game's sounds are loaded
    bool _isAgreed = false;
};

} // namespace vettle

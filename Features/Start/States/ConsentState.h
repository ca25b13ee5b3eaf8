#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// The first state. It ends when the player has agreed to the privacy policy.
class ConsentState : public CurtainState {
public:
    static constexpr const char* preference = "Consent.PrivacyPolicyVersion";
    static constexpr int privacyPolicyVersion = 1;

    ConsentState() : CurtainState("ConsentState") {}

private:
    void Start() override { _flow.Begin(ConsentFlowAsync()); }
    Task<> ConsentFlowAsync();
    Task<> PrivacyPolicyFlowAsync();
    Task<> CheckAndLoadExtraFontAsync();
    Task<> WaitLogoAnimationFinishAsync();
};

} // namespace vettle

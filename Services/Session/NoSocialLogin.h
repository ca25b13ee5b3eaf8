#pragma once

#include "Services/Session/ISocialLoginService.h"

namespace vettle {

// For a device without any platform to sign in.
struct NoSocialLogin : ISocialLoginService {
    void StartAutoAuthenticate() override {}
    void GrantVerificationConsent() override {}
    bool IsLoginInProgress() const override { return false; }
    bool IsAccountSwitchPending() const override { return false; }
};

} // namespace vettle

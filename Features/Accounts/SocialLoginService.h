#pragma once

#include "Features/Accounts/AccountsConflicts.h"
#include "Features/Accounts/SocialPlayerNameSync.h"
#include "Platform/Backend/SignIns.h"

namespace vettle {

class ICustomAppStateManager;
struct Device;

class SocialLoginService : public ISocialLoginService {
public:
    SocialLoginService(Device& device, const Fonts& fonts, PopupService& popups, ITutorialService& tutorial,
                       MapService& map, GameStateMachine& states, ICustomAppStateManager& appState,
                       BackendClient& backend);

    void StartAutoAuthenticate() override;
    void GrantVerificationConsent() override;
    bool IsLoginInProgress() const override;
    bool IsAccountSwitchPending() const override { return _isAccountSwitchPending; }

    std::vector<AuthenticationPlatform> GetAvailablePlatforms() const override;
    SocialPlatformLoginInfo GetLoginInfo(AuthenticationPlatform platform) const override;
    std::shared_ptr<const SocialLoginAttempt> ManualAuthenticate(AuthenticationPlatform platform) override;
    void Logout(AuthenticationPlatform platform) override;

private:
    SocialLoginPlatformHandler* Find(AuthenticationPlatform platform) const;

    void OnSessionStarted();
    void OnSessionLost();
    void OnSuccess(AuthenticationPlatform platform);
    void OnFailure(AuthenticationPlatform platform, SocialAuthResult result);
    void OnConflict(const SignInConflict& conflict);
    void OnConflictResolved(const AccountsConflictPointer& conflict, ConflictResolution resolution);

    BackendClient& _backend;
    SocialLoginHandlers _handlers;
    const std::shared_ptr<AccountsConflicts> _conflicts;
    const std::shared_ptr<SocialPlayerNameSync> _nameSync;
    bool _isAccountSwitchPending = false;
};

} // namespace vettle

#pragma once

#include "Features/Accounts/SocialLoginProviders.h"
#include "Services/Session/ISocialLoginService.h"

namespace vettle {

class BackendClient;

// Signs the player in on one platform, and then lets the server verify the sign-in. There is at most one attempt at a
// time. Its result is in the attempt itself.
class SocialLoginPlatformHandler : public Service {
public:
    SocialLoginPlatformHandler(std::shared_ptr<SocialLoginProvider> provider, BackendClient& backend);

    AuthenticationPlatform Platform() const { return _provider->Platform(); }
    SocialPlatformLoginInfo GetLoginInfo() const;
    std::optional<std::string> GetDisplayName() const;
    bool HasAttempt() const { return static_cast<bool>(_attempt); }

    void AutoAuthenticate();
    std::shared_ptr<const SocialLoginAttempt> ManualAuthenticate();
    void Logout();
    void GrantVerificationConsent();

    void OnVerificationSuccess();
    void OnVerificationFailure(bool isRetryable);
    void OnVerificationConflict() { SetAttemptStage(SocialLoginStage::ConflictResolution); }
    void OnConflictDeclined();
    void OnSessionStarted();
    void OnSessionLost();

    Event<SocialPlatformLoginInfo> loginInfoChanged;

private:
    enum class Verification { None, InProgress, Success, RetryableError, FatalError };

    bool IsLoggedIn() const;
    bool CanVerify() const;
    Task<> AuthenticateAsync(bool isManual);
    void OnAuthenticated(NativeLogin result);
    void VerifyAuthentication();
    Task<> FetchClaimAsync();
    void OnFetchedClaim(std::string claim);
    void FinishAsVerified();

    std::shared_ptr<SocialLoginAttempt> StartAttempt(SocialLoginTrigger trigger, SocialLoginStage stage);
    void SetAttemptStage(SocialLoginStage stage);
    void FinishAttempt(SocialLoginResultCode result);
    void NotifyLoginInfoChanged() { loginInfoChanged.Raise(GetLoginInfo()); }

    const std::shared_ptr<SocialLoginProvider> _provider;
    BackendClient& _backend;
    std::shared_ptr<SocialLoginAttempt> _attempt; // null if none is in progress
    Verification _verification = Verification::None;
    bool _isConsentGranted = false;
};

} // namespace vettle

#include "Features/Accounts/SocialLoginPlatformHandler.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Session/BackendClient.h"

namespace vettle {

SocialLoginPlatformHandler::SocialLoginPlatformHandler(std::shared_ptr<SocialLoginProvider> provider,
                                                       BackendClient& backend)
    : _provider(std::move(provider)), _backend(backend) {}

bool SocialLoginPlatformHandler::IsLoggedIn() const {
    return _provider->IsAuthenticated() && _verification == Verification::Success;
}

bool SocialLoginPlatformHandler::CanVerify() const {
    return _isConsentGranted && (_verification == Verification::None || _verification == Verification::RetryableError);
}

SocialPlatformLoginInfo SocialLoginPlatformHandler::GetLoginInfo() const {
    return {.platform = Platform(),
            .isLoggedIn = IsLoggedIn(),
            .isManualLoginAvailable = !IsLoggedIn() && _provider->IsManualLoginAvailable(),
            .isLogoutSupported = _provider->IsLogoutSupported(),
            .currentAttempt = _attempt};
}

std::optional<std::string> SocialLoginPlatformHandler::GetDisplayName() const {
    return IsLoggedIn() ? _provider->GetDisplayName() : std::nullopt;
}

void SocialLoginPlatformHandler::AutoAuthenticate() {
    StartAttempt(SocialLoginTrigger::Auto, SocialLoginStage::NativeLogin);
    AuthenticateAsync(false);
}

std::shared_ptr<const SocialLoginAttempt> SocialLoginPlatformHandler::ManualAuthenticate() {
    if (!_provider->IsManualLoginAvailable()) return nullptr;
    if (IsLoggedIn())
        return std::make_shared<SocialLoginAttempt>(Platform(), SocialLoginTrigger::Manual, SocialLoginStage::Finished,
                                                    SocialLoginResultCode::Success);
    const auto attempt = StartAttempt(SocialLoginTrigger::Manual, SocialLoginStage::NativeLogin);
    _verification = Verification::None;
    if (_provider->IsAuthenticated())
        VerifyAuthentication();
    else
        AuthenticateAsync(true);
    return attempt;
}

Task<> SocialLoginPlatformHandler::AuthenticateAsync(bool isManual) {
    const NativeLogin result = co_await _provider->AuthenticateAsync(isManual);
    OnAuthenticated(result);
}

void SocialLoginPlatformHandler::OnAuthenticated(NativeLogin result) {
    if (result == NativeLogin::Success) {
        if (!_attempt) StartAttempt(SocialLoginTrigger::Auto, SocialLoginStage::FetchingClaim);
        VerifyAuthentication();
    } else if (_attempt && _attempt->stage == SocialLoginStage::NativeLogin) {
        FinishAttempt(result == NativeLogin::Cancelled ? SocialLoginResultCode::Cancelled
                                                       : SocialLoginResultCode::NativeLoginFailed);
    } else {
        NotifyLoginInfoChanged();
    }
}

void SocialLoginPlatformHandler::VerifyAuthentication() {
    if (!_provider->IsAuthenticated()) return;
    if (CanVerify()) {
        SetAttemptStage(SocialLoginStage::FetchingClaim);
        FetchClaimAsync();
    } else if (!_isConsentGranted) {
        SetAttemptStage(SocialLoginStage::WaitingForConsent);
    } else {
        FinishAsVerified();
    }
}

Task<> SocialLoginPlatformHandler::FetchClaimAsync() {
    std::string claim = co_await _provider->FetchClaimAsync();
    OnFetchedClaim(std::move(claim));
}

void SocialLoginPlatformHandler::OnFetchedClaim(std::string claim) {
    if (claim.empty()) return FinishAttempt(SocialLoginResultCode::ClaimFetchFailed);
    if (!CanVerify()) return FinishAsVerified();
    LogInfo(Format("[SocialLoginPlatformHandler] OnFetchedClaim success, start verification request for platform: {0}",
                   ToName(Platform())));
    SetAttemptStage(SocialLoginStage::ServerVerification);
    _verification = Verification::InProgress;
    _backend.Connection().signIns.Validate(Platform(), std::move(claim));
}

// An earlier attempt has already started the verification. If the server has answered, its answer also ends this
// attempt; otherwise the coming answer will.
void SocialLoginPlatformHandler::FinishAsVerified() {
    LogInfo(
        Format("[SocialLoginPlatformHandler] VerifyAuthentication not started, verifier state: {0}, verify consent: "
               "{1}",
               static_cast<int>(_verification), _isConsentGranted));
    if (!_attempt) return;
    if (_verification == Verification::Success) FinishAttempt(SocialLoginResultCode::Success);
    if (_verification == Verification::FatalError) FinishAttempt(SocialLoginResultCode::VerificationFailed);
}

void SocialLoginPlatformHandler::Logout() {
    if (!_provider->IsLogoutSupported()) return;
    FinishAttempt(SocialLoginResultCode::Cancelled);
    _provider->Logout();
    _verification = Verification::None;
    NotifyLoginInfoChanged();
}

void SocialLoginPlatformHandler::GrantVerificationConsent() {
    _isConsentGranted = true;
    VerifyAuthentication();
}

void SocialLoginPlatformHandler::OnVerificationSuccess() {
    _verification = Verification::Success;
    FinishAttempt(SocialLoginResultCode::Success);
}

void SocialLoginPlatformHandler::OnVerificationFailure(bool isRetryable) {
    _verification = isRetryable ? Verification::RetryableError : Verification::FatalError;
    FinishAttempt(SocialLoginResultCode::VerificationFailed);
}

void SocialLoginPlatformHandler::OnConflictDeclined() {
    FinishAttempt(SocialLoginResultCode::ConflictDeclined);
    Logout();
}

void SocialLoginPlatformHandler::OnSessionStarted() {
    if (!_provider->IsAuthenticated() || _verification == Verification::InProgress || _attempt) return;
    _verification = Verification::None;
    StartAttempt(SocialLoginTrigger::SessionRestart, SocialLoginStage::FetchingClaim);
    VerifyAuthentication();
}

// An attempt that still signs in on the platform, or waits for consent, continues: it needs no session.
void SocialLoginPlatformHandler::OnSessionLost() {
    using enum SocialLoginStage;
    _verification = Verification::None;
    if (_attempt && (_attempt->stage == FetchingClaim || _attempt->stage == ServerVerification ||
                     _attempt->stage == ConflictResolution))
        FinishAttempt(SocialLoginResultCode::SessionLost);
}

std::shared_ptr<SocialLoginAttempt> SocialLoginPlatformHandler::StartAttempt(SocialLoginTrigger trigger,
                                                                             SocialLoginStage stage) {
    if (_attempt) {
        LogError("[SocialLoginPlatformHandler] StartAttempt replaces attempt in progress: " + _attempt->ToString());
        FinishAttempt(SocialLoginResultCode::Cancelled);
    }
    const auto attempt = std::make_shared<SocialLoginAttempt>(Platform(), trigger, stage);
    _attempt = attempt;
    LogInfo("[SocialLoginPlatformHandler] StartAttempt " + attempt->ToString());
    NotifyLoginInfoChanged();
    return attempt;
}

void SocialLoginPlatformHandler::SetAttemptStage(SocialLoginStage stage) {
    if (!_attempt || _attempt->stage == stage) return;
    _attempt->stage = stage;
    LogInfo("[SocialLoginAttempt] " + _attempt->ToString());
    NotifyLoginInfoChanged();
}

void SocialLoginPlatformHandler::FinishAttempt(SocialLoginResultCode result) {
    if (const auto attempt = std::exchange(_attempt, nullptr)) {
        attempt->stage = SocialLoginStage::Finished;
        attempt->result = result;
        LogInfo("[SocialLoginAttempt] " + attempt->ToString());
    }
    NotifyLoginInfoChanged();
}

} // namespace vettle

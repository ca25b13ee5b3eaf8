#include "Features/Accounts/SocialLoginService.h"

#include "Features/Accounts/SignInError.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/ProviderSettings.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

SocialLoginService::SocialLoginService(Device& device, const Fonts& fonts, PopupService& popups,
                                       ITutorialService& tutorial, MapService& map, GameStateMachine& states,
                                       ICustomAppStateManager& appState, BackendClient& backend)
    : _backend(backend), _conflicts(std::make_shared<AccountsConflicts>(popups, tutorial, map, states, backend)),
      _nameSync(std::make_shared<SocialPlayerNameSync>(_handlers, backend, device.preferences, fonts)) {
    const auto add = [&](std::shared_ptr<SocialLoginProvider> provider) {
        _handlers.push_back(std::make_shared<SocialLoginPlatformHandler>(std::move(provider), backend));
        _handlers.back()->loginInfoChanged.Add(
            [this](const SocialPlatformLoginInfo& info) { loginInfoChanged.Raise(info); });
    };
    add(std::make_shared<GamesAccountProvider>(device.games));
    add(std::make_shared<SignInProvider>(device.signIn, device.preferences, device.clock,
                                         ProviderSettings::Read().signInClientId.String()));
    _conflicts->resolved.Add<&SocialLoginService::OnConflictResolved>(*this);
    appState.onSessionStarted.Add<&SocialLoginService::OnSessionStarted>(*this);
    appState.onSessionLost.Add([this](const ConnectionLost&) { OnSessionLost(); });
    SignIns& server = backend.Connection().signIns;
    server.succeeded.Add<&SocialLoginService::OnSuccess>(*this);
    server.failed.Add<&SocialLoginService::OnFailure>(*this);
    server.conflicted.Add<&SocialLoginService::OnConflict>(*this);
}

SocialLoginPlatformHandler* SocialLoginService::Find(AuthenticationPlatform platform) const {
    const auto found = std::ranges::find(_handlers, platform, &SocialLoginPlatformHandler::Platform);
    return found == _handlers.end() ? nullptr : found->get();
}

void SocialLoginService::StartAutoAuthenticate() {
    for (const auto& handler : _handlers) handler->AutoAuthenticate();
}

void SocialLoginService::GrantVerificationConsent() {
    for (const auto& handler : _handlers) handler->GrantVerificationConsent();
}

bool SocialLoginService::IsLoginInProgress() const {
    return std::ranges::any_of(_handlers, [](const auto& handler) { return handler->HasAttempt(); });
}

std::vector<AuthenticationPlatform> SocialLoginService::GetAvailablePlatforms() const {
    std::vector<AuthenticationPlatform> platforms;
    for (const auto& handler : _handlers) platforms.push_back(handler->Platform());
    return platforms;
}

SocialPlatformLoginInfo SocialLoginService::GetLoginInfo(AuthenticationPlatform platform) const {
    const SocialLoginPlatformHandler* const handler = Find(platform);
    return handler ? handler->GetLoginInfo() : SocialPlatformLoginInfo();
}

std::shared_ptr<const SocialLoginAttempt> SocialLoginService::ManualAuthenticate(AuthenticationPlatform platform) {
    if (SocialLoginPlatformHandler* const handler = Find(platform)) return handler->ManualAuthenticate();
    LogError(
        Format("[SocialLoginService] ManualAuthenticate ignored, platform handler not found: {0}", ToName(platform)));
    return nullptr;
}

void SocialLoginService::Logout(AuthenticationPlatform platform) {
    if (SocialLoginPlatformHandler* const handler = Find(platform)) return handler->Logout();
    LogError(Format("[SocialLoginService] Logout ignored, platform handler not found: {0}", ToName(platform)));
}

// Each session verifies the existing sign-ins again.
void SocialLoginService::OnSessionStarted() {
    _isAccountSwitchPending = false;
    _nameSync->OnSessionStarted();
    for (const auto& handler : _handlers) handler->OnSessionStarted();
}

void SocialLoginService::OnSessionLost() {
    _isAccountSwitchPending = false;
    _conflicts->ResetAll();
    for (const auto& handler : _handlers) handler->OnSessionLost();
}

void SocialLoginService::OnSuccess(AuthenticationPlatform platform) {
    LogInfo(Format("[SocialLoginService] Social authenticate success for {0}", ToName(platform)));
    if (SocialLoginPlatformHandler* const handler = Find(platform)) handler->OnVerificationSuccess();
    _nameSync->Sync(platform);
}

// Before the first session the server can't verify a sign-in. That is not an error: `OnSessionStarted` tries again.
void SocialLoginService::OnFailure(AuthenticationPlatform platform, SocialAuthResult result) {
    const bool isRetryable = result == SocialAuthResult::TemporarilyUnavailable;
    const std::string text =
        Format("[SocialLoginService] Social authenticate failure for {0} with {1}", ToName(platform), ToName(result));
    if (isRetryable)
        LogInfo(text);
    else
        LogError(text);
    if (SocialLoginPlatformHandler* const handler = Find(platform)) handler->OnVerificationFailure(isRetryable);
}

void SocialLoginService::OnConflict(const SignInConflict& conflict) {
    SocialLoginPlatformHandler* const handler = Find(conflict.platform);
    if (!handler) return;
    if (!_backend.PlayerUnchecked() || !conflict.other.As<PlayerModel>()) {
        LogError(Format("[SocialLoginService] Social authenticate conflict for {0} with player id={1}, but the server "
                        "failed to get the other player's state",
                        ToName(conflict.platform), conflict.otherId.value));
        return handler->OnVerificationFailure(true);
    }
    LogInfo(Format("[SocialLoginService] OnSocialAuthenticationConflict on platform: {0}, with user: {1}",
                   ToName(conflict.platform), conflict.otherId.value));
    handler->OnVerificationConflict();
    const SocialPlatformLoginInfo info = handler->GetLoginInfo();
    const bool isDeclineAvailable =
        info.isLogoutSupported && info.currentAttempt && info.currentAttempt->trigger == SocialLoginTrigger::Manual;
    _conflicts->Add(
        std::make_shared<const AccountsConflict>(conflict.id, conflict.platform, conflict.other, isDeclineAvailable));
}

void SocialLoginService::OnConflictResolved(const AccountsConflictPointer& conflict, ConflictResolution resolution) {
    LogInfo(
        Format("[SocialLoginService] OnConflictResolved with id: {0} resolved: {1}", conflict->id, ToName(resolution)));
    SocialLoginPlatformHandler& handler = *Find(conflict->platform);
    if (resolution == ConflictResolution::Declined) return handler.OnConflictDeclined();
    const bool usesOther = resolution == ConflictResolution::UseOther;
    if (!_backend.Connection().signIns.Resolve(conflict->id, usesOther)) {
        handler.OnVerificationFailure(true);
        return ShowSignInError(conflict->platform);
    }
    if (usesOther) _isAccountSwitchPending = true;
    handler.OnVerificationSuccess();
    if (!usesOther) _nameSync->Sync(conflict->platform);
}

} // namespace vettle

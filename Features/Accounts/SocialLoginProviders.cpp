#include "Features/Accounts/SocialLoginProviders.h"

#include "Platform/Device/Accounts.h"
#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Records/IdToken.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

constexpr const char* kHasPreviousSignIn = "SocialLogin.GoogleSignIn.HasPreviousSignIn";
constexpr std::int64_t kMinLifetimeForVerification = 5 * 60;

std::int64_t SecondsOf(const WallClock& clock) {
    return std::chrono::floor<std::chrono::seconds>(clock.UtcNow()).time_since_epoch().count();
}

std::string ToText(const SignInResult& result) {
    return result.IsSuccess()
               ? "Success"
               : Format("Failure(code: {0}, cancelled: {1}, message: {2})", static_cast<int>(result.code),
                        result.code == SignInCode::Cancelled, result.message);
}

} // namespace

SignInProvider::SignInProvider(SignInBridge& bridge, Preferences& preferences, const WallClock& clock,
                               std::string clientId)
    : _bridge(bridge), _preferences(preferences), _clock(clock), _clientId(std::move(clientId)) {}

Task<NativeLogin> SignInProvider::AuthenticateAsync(bool isManual) {
    SignInResult result{std::nullopt, SignInCode::NoCredential, "No previous sign in"};
    if (isManual || _preferences.GetInt(kHasPreviousSignIn) == 1) result = co_await SignInAsync(isManual);
    if (result.IsSuccess()) {
        LogInfo("[SignInProvider] OnSignIn success");
        StoreToken(*result.idToken);
        _isAuthenticated = true;
        co_return NativeLogin::Success;
    }
    const bool isCancelled = result.code == SignInCode::Cancelled;
    if (isCancelled || result.code == SignInCode::NoCredential)
        LogInfo("[SignInProvider] OnSignIn " + ToText(result));
    else
        LogError("[SignInProvider] OnSignIn failed: " + ToText(result));
    co_return isCancelled ? NativeLogin::Cancelled : NativeLogin::Failed;
}

// Fails if another sign-in is in progress.
Task<SignInResult> SignInProvider::SignInAsync(bool isInteractive) {
    if (_isSignInInProgress)
        co_return SignInResult{std::nullopt, SignInCode::Unknown, "Another sign in is already in progress"};
    _isSignInInProgress = true;
    SignInResult result;
    try {
        result = co_await _bridge.SignInAsync(_clientId, isInteractive);
    } catch (const std::exception& error) {
        LogError(Format("[SignInProvider] SignIn failed, interactive: {0}, cause: {1}", isInteractive, error.what()));
        result = {std::nullopt, SignInCode::Unknown, error.what()};
    }
    _isSignInInProgress = false;
    if (result.IsSuccess())
        _preferences.SetInt(kHasPreviousSignIn, 1);
    else if (result.code == SignInCode::NoCredential)
        _preferences.Delete(kHasPreviousSignIn);
    _preferences.Save();
    co_return result;
}

// A token that can't be read counts as expired.
void SignInProvider::StoreToken(std::string raw) {
    _tokenExpiresAt = 0;
    try {
        _tokenExpiresAt = IdToken::Read(raw).expiresAt;
    } catch (const std::exception& error) {
        LogError(Format("[IdToken] Token expiration parse failed, cause: {0}", error.what()));
    }
    _token = std::move(raw);
}

bool SignInProvider::IsExpiringSoon() const {
    return SecondsOf(_clock) + kMinLifetimeForVerification >= _tokenExpiresAt;
}

Task<std::string> SignInProvider::FetchClaimAsync() {
    if (!_token.empty() && !IsExpiringSoon()) co_return _token;
    LogInfo("[SignInProvider] FetchClaimForServerVerification, ID token is missing or about to expire, refreshing");
    const SignInResult result = co_await SignInAsync(false);
    if (result.IsSuccess()) {
        StoreToken(*result.idToken);
        co_return _token;
    }
    LogError("[SignInProvider] FetchClaimForServerVerification failed to refresh ID token: " + ToText(result));
    if (result.code == SignInCode::NoCredential) {
        _token.clear();
        _isAuthenticated = false;
    }
    co_return "";
}

void SignInProvider::Logout() {
    LogInfo("[SignInProvider] Logout");
    _preferences.Delete(kHasPreviousSignIn);
    _preferences.Save();
    _token.clear();
    _isAuthenticated = false;
    SignOutAsync();
}

Task<> SignInProvider::SignOutAsync() {
    try {
        co_await _bridge.SignOutAsync();
    } catch (const std::exception& error) {
        LogError(Format("[SignInProvider] SignOut credential state clear failed: {0}", error.what()));
    }
}

std::optional<std::string> GamesAccountProvider::GetDisplayName() const {
    return _isAuthenticated ? _account.DisplayName() : std::nullopt;
}

Task<NativeLogin> GamesAccountProvider::AuthenticateAsync(bool isManual) {
    GamesSignInStatus status = GamesSignInStatus::InternalError;
    try {
        status = co_await _account.SignInAsync(isManual);
    } catch (const std::exception& error) {
        LogError(Format("[GamesAccountProvider] Authenticate failed: {0}", error.what()));
    }
    _isAuthenticated = status == GamesSignInStatus::Success;
    if (_isAuthenticated) co_return NativeLogin::Success;
    if (status == GamesSignInStatus::Cancelled) co_return NativeLogin::Cancelled;
    LogError(Format("[GamesAccountProvider] Authentication failed, errorCode: {0}", static_cast<int>(status)));
    co_return NativeLogin::Failed;
}

Task<std::string> GamesAccountProvider::FetchClaimAsync() {
    std::string code;
    try {
        code = co_await _account.ServerCodeAsync();
    } catch (const std::exception& error) {
        LogError(Format("[GamesAccountProvider] Server side access failed: {0}", error.what()));
    }
    if (code.empty())
        LogError(
            "[GamesAccountProvider] Authentication claim fetch failed, server side access returned empty auth code");
    co_return code;
}

} // namespace vettle

#include "Platform/Device/Accounts.h"

#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Records/IdToken.h"

namespace vettle {

static constexpr const char* kSignedIn = "Device.SignedIn";
static constexpr const char* kGamesSignedIn = "Device.GamesSignedIn";
static constexpr std::int64_t kTokenLifetime = 60 * 60; // in seconds

SignInResult SignInAnswer::ToResult() const {
    if (idToken) return {idToken};
    const bool isKnown = errorCode == 1 || errorCode == 2;
    return {std::nullopt, isKnown ? static_cast<SignInCode>(errorCode) : SignInCode::Unknown, message};
}

SignInBridge::SignInBridge(Preferences& preferences, const WallClock& clock, const std::string& account)
    : _preferences(preferences), _clock(clock), _account("local:" + account) {}

Task<SignInResult> SignInBridge::SignInAsync(std::string, bool isInteractive) {
    co_await NextFrameStart();
    if (answer) co_return answer->ToResult();
    if (!isInteractive && !_preferences.Has(kSignedIn))
        co_return SignInResult{std::nullopt, SignInCode::NoCredential, "no player has signed in on this device"};
    _preferences.SetInt(kSignedIn, 1);
    const std::int64_t now = std::chrono::floor<std::chrono::seconds>(_clock.UtcNow()).time_since_epoch().count();
    co_return SignInResult{IdToken{.subject = _account, .issuedAt = now, .expiresAt = now + kTokenLifetime}.Write()};
}

Task<> SignInBridge::SignOutAsync() {
    co_await NextFrameStart();
    if (signOutError) throw std::runtime_error(*signOutError);
    _preferences.Delete(kSignedIn);
}

GamesAccount::GamesAccount(Preferences& preferences, const std::string& account)
    : serverCode("local:" + account), _preferences(preferences) {}

Task<GamesSignInStatus> GamesAccount::SignInAsync(bool isManual) {
    co_await NextFrameStart();
    const bool isKnown = isManual || _preferences.Has(kGamesSignedIn);
    const GamesSignInStatus status =
        answer.value_or(isKnown ? GamesSignInStatus::Success : GamesSignInStatus::Cancelled);
    _isSignedIn = status == GamesSignInStatus::Success;
    if (_isSignedIn) _preferences.SetInt(kGamesSignedIn, 1);
    co_return status;
}

Task<std::string> GamesAccount::ServerCodeAsync() {
    co_await NextFrameStart();
    co_return _isSignedIn ? serverCode : "";
}

Task<> OnlinePlatform::StartAsync(std::string name) {
    environment = std::move(name);
    state = State::Initializing;
    co_await NextFrameStart();
    if (startError) throw std::runtime_error(*startError);
    state = State::Initialized;
}

} // namespace vettle

// The platforms by which a player can sign in, each behind the same few questions.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/BackendRecords.h"

namespace vettle {

class GamesAccount;
class Preferences;
class SignInBridge;
class WallClock;
struct SignInResult;

enum class NativeLogin { Success, Cancelled, Failed };

class SocialLoginProvider : public Service {
public:
    virtual ~SocialLoginProvider() = default;

    virtual AuthenticationPlatform Platform() const = 0;
    virtual bool IsLogoutSupported() const = 0;
    virtual bool IsManualLoginAvailable() const { return true; }
    virtual bool IsAuthenticated() const = 0; // with the platform itself
    virtual std::optional<std::string> GetDisplayName() const { return std::nullopt; }

    virtual Task<NativeLogin> AuthenticateAsync(bool isManual) = 0; // silently, unless the player has asked for it
    virtual Task<std::string> FetchClaimAsync() = 0;                // which the server can verify; empty: there is none
    virtual void Logout() {}
};

// Proves by a token who has signed in. The token lives in memory only and is renewed before it expires.
class SignInProvider : public SocialLoginProvider {
public:
    SignInProvider(SignInBridge& bridge, Preferences& preferences, const WallClock& clock, std::string clientId);

    AuthenticationPlatform Platform() const override { return AuthenticationPlatform::GoogleSignIn; }
    bool IsLogoutSupported() const override { return true; }
    bool IsAuthenticated() const override { return _isAuthenticated; }

    Task<NativeLogin> AuthenticateAsync(bool isManual) override;
    Task<std::string> FetchClaimAsync() override;
    void Logout() override;

private:
    Task<SignInResult> SignInAsync(bool isInteractive);
    void KeepToken(std::string raw);
    bool IsExpiringSoon() const;
    Task<> SignOutAsync();

    SignInBridge& _bridge;
    Preferences& _preferences; // remember that somebody has signed in here: only then it can be done silently
    const WallClock& _clock;
    const std::string _clientId;
    bool _isSignInInProgress = false;
    bool _isAuthenticated = false;
    std::string _token;
    std::int64_t _tokenExpiresAt = 0; // in seconds since 1970
};

// The platform's account for games. It knows the player's name, and he signs out in its own settings.
class GamesAccountProvider : public SocialLoginProvider {
public:
    explicit GamesAccountProvider(GamesAccount& account) : _account(account) {}

    AuthenticationPlatform Platform() const override { return AuthenticationPlatform::GooglePlay; }
    bool IsLogoutSupported() const override { return false; }
    bool IsAuthenticated() const override { return _isAuthenticated; }
    std::optional<std::string> GetDisplayName() const override;

    Task<NativeLogin> AuthenticateAsync(bool isManual) override;
    Task<std::string> FetchClaimAsync() override;

private:
    GamesAccount& _account;
    bool _isAuthenticated = false;
};

} // namespace vettle

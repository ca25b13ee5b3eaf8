// The platforms on which a player can sign in.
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
    virtual bool IsAuthenticated() const = 0; // on the platform; the server may not have verified it yet
    virtual std::optional<std::string> GetDisplayName() const { return std::nullopt; }

    virtual Task<NativeLogin> AuthenticateAsync(bool isManual) = 0; // without a dialog unless `isManual`
    virtual Task<std::string> FetchClaimAsync() = 0; // the token that the server verifies; empty if it fails
    virtual void Logout() {}
};

// Signs in with an ID token. The token is kept in memory only, and is renewed before it expires.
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
    void StoreToken(std::string raw);
    bool IsExpiringSoon() const;
    Task<> SignOutAsync();

    SignInBridge& _bridge;
    // store whether a player has signed in here, because only then a silent sign-in is possible
    Preferences& _preferences;
    const WallClock& _clock;
    const std::string _clientId;
    bool _isSignInInProgress = false;
    bool _isAuthenticated = false;
    std::string _token;
    std::int64_t _tokenExpiresAt = 0; // in seconds since 1970
};

// The platform's account for games. It provides the player's name. The player can sign out only in the platform's
// settings.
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

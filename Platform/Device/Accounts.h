// The player's accounts outside the game. A desktop has none, so a local account named after the installation replaces
// them: the first sign-in must be requested by the player, later ones also succeed silently. Tests set other answers.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class Preferences;
class WallClock;

enum class SignInCode { None = 0, Cancelled = 1, NoCredential = 2, Unknown = 3 };
struct SignInResult {
    std::optional<std::string> idToken = {};
    SignInCode code = SignInCode::None;
    std::string message = {};

    bool IsSuccess() const { return code == SignInCode::None && idToken && !idToken->empty(); }
};

struct SignInAnswer { // the device's answer: a token, or the number and text of an error
    std::optional<std::string> idToken = {};
    int errorCode = 0;
    std::string message = {};

    SignInResult ToResult() const;
};

// Signs the player in and returns a token that the backend can verify.
class SignInBridge : public Service {
public:
    SignInBridge(Preferences& preferences, const WallClock& clock, const std::string& account);

    Task<SignInResult> SignInAsync(std::string clientId, bool isInteractive);
    Task<> SignOutAsync(); // throws if the sign-out failed

    std::optional<SignInAnswer> answer;
    std::optional<std::string> signOutError;

private:
    Preferences& _preferences;
    const WallClock& _clock;
    const std::string _account;
};

enum class GamesSignInStatus { Success = 0, InternalError = 1, Cancelled = 2 };

// The player's account with the platform's game service.
class GamesAccount : public Service {
public:
    GamesAccount(Preferences& preferences, const std::string& account);

    Task<GamesSignInStatus> SignInAsync(bool isManual);
    Task<std::string> ServerCodeAsync(); // for the backend; empty if the player is not signed in
    std::optional<std::string> DisplayName() const { return _isSignedIn ? displayName : std::nullopt; }

    std::optional<GamesSignInStatus> answer;
    std::string serverCode;
    std::optional<std::string> displayName = "Tinkerer";

private:
    Preferences& _preferences;
    bool _isSignedIn = false;
};

// The platform's online services, which are started once.
class OnlinePlatform : public Service {
public:
    enum class State { Uninitialized, Initializing, Initialized };

    Task<> StartAsync(std::string environment);

    State state = State::Uninitialized;
    std::string environment;
    std::optional<std::string> startError;
};

} // namespace vettle

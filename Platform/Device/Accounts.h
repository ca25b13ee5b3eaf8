// The player's accounts outside the game. A desktop has none, so one named after the installation stands in: asked for
// by the player it signs in, and from then on silently too. A test sets other answers.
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

struct SignInAnswer { // of the device: a token, or the number and text of an error
    std::optional<std::string> idToken = {};
    int errorCode = 0;
    std::string message = {};

    SignInResult ToResult() const;
};

// Gives a token that the backend can verify.
class SignInBridge : public Service {
public:
    SignInBridge(Preferences& preferences, const WallClock& clock, const std::string& account);

    Task<SignInResult> SignInAsync(std::string clientId, bool isInteractive);
    Task<> SignOutAsync(); // reports only errors

    std::optional<SignInAnswer> answer;
    std::optional<std::string> signOutError;

private:
    Preferences& _preferences;
    const WallClock& _clock;
    const std::string _account;
};

enum class GamesSignInStatus { Success = 0, InternalError = 1, Cancelled = 2 };

// The platform's account for games.
class GamesAccount : public Service {
public:
    GamesAccount(Preferences& preferences, const std::string& account);

    Task<GamesSignInStatus> SignInAsync(bool isManual);
    Task<std::string> ServerCodeAsync(); // for the backend; empty when there is none
    std::optional<std::string> DisplayName() const { return _isSignedIn ? displayName : std::nullopt; }

    std::optional<GamesSignInStatus> answer;
    std::string serverCode;
    std::optional<std::string> displayName = "Tinkerer";

private:
    Preferences& _preferences;
    bool _isSignedIn = false;
};

// The platform's services around games, started once.
class OnlinePlatform : public Service {
public:
    enum class State { Uninitialized, Initializing, Initialized };

    Task<> StartAsync(std::string environment);

    State state = State::Uninitialized;
    std::string environment;
    std::optional<std::string> startError;
};

} // namespace vettle

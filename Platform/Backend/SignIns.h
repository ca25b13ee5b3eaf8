#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/PlayerModelBase.h"

namespace vettle {

class Session;

VETTLE_ENUM(SocialAuthResult, Success, AuthError, TemporarilyUnavailable);

// A sign-in that belongs to another player. It waits until the current player has chosen one of the two.
struct SignInConflict {
    AuthenticationPlatform platform{};
    int id = 0;
    EntityId otherId;
    Poly<PlayerModelBase> other; // null if it can't be read
};

// Links the player to accounts outside the game, so that the player can be found on other installations. Each call of
// `Validate` is answered later by exactly one event, unless the session ends first.
class SignIns {
public:
    explicit SignIns(Session& session) : _session(session) {}

    void Validate(AuthenticationPlatform platform, std::string claim); // the claim is neither logged nor saved
    bool Resolve(int conflict, bool usesOther); // returns false if the device can't save the sign-in

    Event<AuthenticationPlatform> succeeded;
    Event<AuthenticationPlatform, SocialAuthResult> failed;
    Event<SignInConflict> conflicted;

private:
    void Answer(AuthenticationPlatform platform, const std::string& claim, EpochTime askedAt);
    bool Attach(const AuthenticationKey& key); // returns false if the device can't save it

    Session& _session;
    // By id: the sign-in and the player that it belongs to.
    std::map<int, std::pair<AuthenticationKey, EntityId>> _conflicts;
    int _lastConflict = 0;
};

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/PlayerModelBase.h"

namespace vettle {

class Session;

VETTLE_ENUM(SocialAuthResult, Success, AuthError, TemporarilyUnavailable);

// A sign-in that belongs to another player, until somebody has decided.
struct SignInConflict {
    AuthenticationPlatform platform{};
    int id = 0;
    EntityId otherId;
    Poly<PlayerModelBase> other; // null if it can't be read
};

// Links the player to accounts outside the game, by which another installation finds them again. Each claim is answered
// later by exactly one event.
class SignIns {
public:
    explicit SignIns(Session& session) : _session(session) {}

    void Validate(AuthenticationPlatform platform, std::string claim); // which is neither logged nor kept
    void Resolve(int conflict, bool usesOther);

    Event<AuthenticationPlatform> succeeded;
    Event<AuthenticationPlatform, SocialAuthResult> failed;
    Event<SignInConflict> conflicted;

private:
    void Answer(AuthenticationPlatform platform, const std::string& claim);
    void Attach(const AuthenticationKey& key);

    Session& _session;
    std::map<int, std::pair<AuthenticationKey, EntityId>> _conflicts; // by id: the sign-in, and whose it is
    int _lastConflict = 0;
};

} // namespace vettle

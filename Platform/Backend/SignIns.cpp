#include "Platform/Backend/SignIns.h"

#include "Platform/Backend/Session.h"
#include "Platform/Records/IdToken.h"

namespace vettle {

// Every token of an account is another one, but names the same. A claim of another kind is the same each time. Empty
// for one that proves nothing.
static std::string AccountOf(const std::string& claim, const WallClock& clock) {
    if (std::ranges::count(claim, '.') != 2) return claim;
    try {
        const IdToken token = IdToken::Read(claim);
        const auto now = std::chrono::floor<std::chrono::seconds>(clock.UtcNow()).time_since_epoch().count();
        return token.expiresAt > now ? token.subject : "";
    } catch (const std::exception&) {
        return "";
    }
}

void SignIns::Validate(AuthenticationPlatform platform, std::string claim) {
    _session.Post([this, platform, claim = std::move(claim)] { Answer(platform, claim); });
}

void SignIns::Answer(AuthenticationPlatform platform, const std::string& claim) {
    if (!_session.IsConnected()) return failed.Raise(platform, SocialAuthResult::TemporarilyUnavailable);
    const std::string account = AccountOf(claim, _session._clock); // by which the device has made it
    if (account.empty()) return failed.Raise(platform, SocialAuthResult::AuthError);

    const AuthenticationKey key{platform, ToText(ContentHashOf(account))};
    Accounts& accounts = _session._server.PlayersHere();
    EntityId owner = accounts.Find(key);
    if (!owner.IsNone() && _session._server.RemoveIfGone(owner)) owner = {};
    if (const auto other = _session.faults.Take("conflict")) owner.value = std::stoull(*other);
    if (owner.IsNone() || owner == accounts.Current()) {
        Attach(key);
        return succeeded.Raise(platform);
    }
    _conflicts[++_lastConflict] = {key, owner};
    conflicted.Raise({platform, _lastConflict, owner, _session._server.ReadOther(owner)});
}

void SignIns::Attach(const AuthenticationKey& key) {
    _session._server.PlayersHere().Attach(key, _session._server.PlayersHere().Current());
    _session._server.Notify([key, now = _session._server.Now()](PlayerModelBase& player) {
        SocialAuthEntry entry;
        entry.attachedAt = now;
        player.attachedAuthMethods[Owned<AuthenticationKey>(key)] = entry;
    });
}

void SignIns::Resolve(int conflict, bool usesOther) {
    const auto found = _conflicts.find(conflict);
    if (found == _conflicts.end()) return;
    const auto [key, owner] = found->second;
    _conflicts.erase(found);
    if (!usesOther || _session._server.RemoveIfGone(owner)) return Attach(key); // while he was asked
    _session.Post([this, owner] { // not inside the call: the caller notes afterwards that a switch is on its way
        if (!_session.IsConnected()) return; // nobody would know that it is another player: the next session asks again
        _session.Lose({ConnectionLostReason::ConnectionLost, "switched to another account", true,
                       TechnicalError::SocialAuthenticationForcesReconnect});
        _session._server.PlayersHere().SetCurrent(owner);
    });
}

} // namespace vettle

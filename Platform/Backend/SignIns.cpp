#include "Platform/Backend/SignIns.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/IdToken.h"

namespace vettle {

// Returns the account that a claim proves. A token changes with each sign-in, but always names the same account. Other
// claims are used as they are. Returns an empty text if the claim is invalid or has expired.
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
    _session.Post(
        [this, platform, claim = std::move(claim), at = _session._server.Now()] { Answer(platform, claim, at); });
}

void SignIns::Answer(AuthenticationPlatform platform, const std::string& claim, EpochTime askedAt) {
    if (_session._state == Session::State::Ending) return; // the next session signs in again
    if (!_session.IsConnected()) return failed.Raise(platform, SocialAuthResult::TemporarilyUnavailable);
    if (!_session._server.HasArrived(askedAt))
        return _session.Post([this, platform, claim, askedAt] { Answer(platform, claim, askedAt); });
    const std::string account = AccountOf(claim, _session._clock); // the token was created with the same clock
    if (account.empty()) return failed.Raise(platform, SocialAuthResult::AuthError);

    const AuthenticationKey key{platform, ToText(ContentHashOf(account))};
    Accounts& accounts = _session._server.GetAccounts();
    EntityId owner = accounts.Find(key);
    if (!owner.IsNone() && _session._server.RemoveIfDeleted(owner)) owner = {};
    if (const auto other = _session.faults.Take("conflict")) owner.value = std::stoull(*other);
    if (owner.IsNone() || owner == accounts.Current()) {
        if (!Attach(key)) return failed.Raise(platform, SocialAuthResult::TemporarilyUnavailable);
        return succeeded.Raise(platform);
    }
    _conflicts[++_lastConflict] = {key, owner};
    conflicted.Raise({platform, _lastConflict, owner, _session._server.ReadOtherPlayer(owner)});
}

bool SignIns::Attach(const AuthenticationKey& key) {
    try {
        _session._server.GetAccounts().Attach(key, _session._server.GetAccounts().Current());
    } catch (const std::exception& error) {
        LogError(Format("The sign-in can't be saved: {0}", error.what()));
        return false;
    }
    _session._server.Notify([key, now = _session._server.Now()](PlayerModelBase& player) {
        SocialAuthEntry entry;
        entry.attachedAt = now;
        player.attachedAuthMethods[Owned<AuthenticationKey>(key)] = entry;
    });
    return true;
}

bool SignIns::Resolve(int conflict, bool usesOther) {
    const auto found = _conflicts.find(conflict);
    if (found == _conflicts.end()) return true;
    const auto [key, owner] = found->second;
    _conflicts.erase(found);
    // The other player may have been deleted since the conflict was reported.
    if (!usesOther || _session._server.RemoveIfDeleted(owner)) return Attach(key);
    _session.Post([this, owner] { // posted, because the caller expects the switch only after this call
        const bool isSaved = _session.Save();
        // Without a session, the switch could not be reported; the next session asks again.
        if (!_session.IsConnected()) return;
        // The other player's session would discard the progress that could not be saved.
        if (!isSaved) return _session.EndSession({ConnectionLostReason::DeviceLocalStorageError, kCantSave});
        _session.EndSession({ConnectionLostReason::ConnectionLost, "switched to another account", true,
                             TechnicalError::SocialAuthenticationForcesReconnect});
        _session._server.GetAccounts().SetCurrent(owner);
    });
    return true;
}

} // namespace vettle

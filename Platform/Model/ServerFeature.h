// The server's part of a feature, such as a league, a calendar of events or mails. It runs in the server half of the
// session, which provides the time, the client's requests and the server's copy of the player. A feature answers with
// actions, messages and notices.
#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Model/BackendMessage.h"
#include "Platform/Model/Division.h"

namespace vettle {

class GameConfigBase;
class PlayerModelBase;

class ServerContext {
public:
    virtual ~ServerContext() = default;

    virtual EpochTime Now() const = 0;
    // Read-only for features: a direct change would not reach the client's copy. Use the functions below for changes.
    virtual PlayerModelBase& Player() = 0;
    virtual const GameConfigBase* ServerConfig() const = 0; // may be null

    virtual void Issue(Poly<PlayerActionRoot> action) = 0; // `action` must be one of the server's
    virtual void Send(Poly<BackendMessage> message) = 0;
    // Changes data that no checksum covers on both copies, such as the player's name.
    virtual void Notify(std::function<void(PlayerModelBase& player)> change) = 0;

    virtual DivisionModelBase* Division() = 0;                        // null if the player is in none
    virtual void EnterDivision(Poly<DivisionModelBase> division) = 0; // null: the player leaves the division
    virtual void Issue(Poly<BackendDivisionAction> action) = 0;
};

class ServerFeature {
public:
    virtual ~ServerFeature() = default;

    // The name for the feature's saved state. It must never change.
    virtual std::string_view Name() const = 0;
    virtual std::string Save() const { return {}; }
    virtual void Load(std::string_view /*saved*/) {} // `saved` is empty for a new player

    // Called when the player was created or loaded, before any rule runs in this session. Creates missing data and
    // connects listeners.
    virtual void OnPlayerLoaded(ServerContext&) {}
    // Called when the player returns, before their events and dates are updated. Make decisions here that depend on how
    // long the player was away.
    virtual void OnPlayerReturned(ServerContext&) {}
    // Called after the login. Actions that are issued here run before the client gets its copy.
    virtual void OnSessionStarted(ServerContext&) {}
    virtual void Update(ServerContext&) {} // called once per second
    // Returns true if the request was meant for this feature.
    virtual bool Receive(const BackendMessage&, ServerContext&) { return false; }
};

} // namespace vettle

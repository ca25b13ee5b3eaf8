// The server's side of a feature: a league, a calendar of events, mails. It runs on the server half of the session,
// which gives it time, requests and the server's copy of the player; it answers with actions, messages and notices.
#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Model/BackendMessage.h"
#include "Platform/Model/Division.h"

namespace vettle {

class GameConfigBase;
class PlayerModelBase;
class SharedConfigBase;

class ServerContext {
public:
    virtual ~ServerContext() = default;

    virtual EpochTime Now() const = 0;
    // To be read. Features change it by what follows, or the client's copy would differ.
    virtual PlayerModelBase& Player() = 0;
    virtual const GameConfigBase* ServerConfig() const = 0; // null if there is none

    virtual void Issue(Poly<PlayerActionRoot> action) = 0; // one of the server's
    virtual void Send(Poly<BackendMessage> message) = 0;
    // Changes on both copies what no checksum covers, like the player's name.
    virtual void Notify(std::function<void(PlayerModelBase& player)> change) = 0;

    virtual DivisionModelBase* Division() = 0;                        // null if the player is in none
    virtual void EnterDivision(Poly<DivisionModelBase> division) = 0; // null: leave it
    virtual void Issue(Poly<BackendDivisionAction> action) = 0;
};

class ServerFeature {
public:
    virtual ~ServerFeature() = default;

    // Under which its own state is saved beside the player. It must not change.
    virtual std::string_view Name() const = 0;
    virtual std::string Save() const { return {}; }
    virtual void Load(std::string_view /*saved*/) {} // empty for a new player

    // The player was made or read, and nothing has run on it yet in this session: makes what is missing, listens to it.
    virtual void OnPlayerLoaded(ServerContext&) {}
    // The player is back, and nothing has moved his dates yet: what depends on how long he was away is chosen now.
    virtual void OnPlayerReturned(ServerContext&) {}
    // The login has run. What is issued here has run when the client gets its copy.
    virtual void OnSessionStarted(ServerContext&) {}
    virtual void Update(ServerContext&) {}                                        // once a second
    virtual bool Receive(const BackendMessage&, ServerContext&) { return false; } // whether the request was its own
};

} // namespace vettle

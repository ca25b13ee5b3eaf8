#pragma once

#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class PlayerModelBase;

// Which side issues an action, and when it runs on each copy of the player.
enum class ActionKind {
    Client,             // immediately on the client's copy, then on the server's
    SynchronizedServer, // on both copies between the same two ticks
    // Immediately on the server's copy, later on the client's; must not change anything that a checksum covers.
    UnsynchronizedServer
};

// Any action on a player, as the session handles it. The game's base classes implement `Run` by calling `Execute`.
struct PlayerActionRoot : Polymorphic {
    virtual ActionKind Kind() const = 0;
    virtual bool IsForDevelopment() const { return false; }
    // Makes all checks first. Changes nothing if a check fails or `commit` is false.
    virtual ActionOutcome Run(PlayerModelBase& player, bool commit) const = 0;
    // Called on the client's copy if it refused an action of the server. Informs the code that waits for the action;
    // changes nothing.
    virtual void OnRefused(PlayerModelBase&) const {}
};

// Bytes from a client are read as this type with `ActionKind::Client`, so no client can send an action of the server.
template <ActionKind kind> struct ActionOf : PlayerActionRoot {
    ActionKind Kind() const final { return kind; }
};
using ClientActionRoot = ActionOf<ActionKind::Client>;

} // namespace vettle

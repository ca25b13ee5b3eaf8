#pragma once

#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class PlayerModelBase;

// Who issues an action, and when it runs on which copy of the player.
enum class ActionKind {
    Client,              // at once on the client's copy, then on the server's
    SynchronizedServer,  // on both between the same two ticks
    UnsynchronizedServer // at once on the server's copy, later on the client's: changes nothing that a checksum covers
};

// Any action on a player, as the session carries it. The game's bases turn `Run` into their own `Execute`.
struct PlayerActionRoot : Polymorphic {
    virtual ActionKind Kind() const = 0;
    virtual bool IsForDevelopment() const { return false; }
    // Makes every check first. Without `commit`, or after a failed check, it changes nothing.
    virtual ActionOutcome Run(PlayerModelBase& player, bool commit) const = 0;
    // The client's copy refused an action of the server. Tells whoever waits for it; changes nothing.
    virtual void OnRefused(PlayerModelBase&) const {}
};

// Bytes from a client are read as client actions, so that no client can send one of the server's.
template <ActionKind kind> struct ActionOf : PlayerActionRoot {
    ActionKind Kind() const final { return kind; }
};
using ClientActionRoot = ActionOf<ActionKind::Client>;

} // namespace vettle

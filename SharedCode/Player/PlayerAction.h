#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

struct PlayerModel;
PlayerModel& AsPlayer(PlayerModelBase& player); // casts the platform's model to the game's
const PlayerModel& AsPlayer(const PlayerModelBase& player);

template <ActionKind kind> struct GameAction : ActionOf<kind> {
    ActionOutcome Run(PlayerModelBase& player, bool commit) const final { return Execute(AsPlayer(player), commit); }
    // An implementation makes all checks first. Then, with `commit`, it changes the player and reports the change to
    // tasks, listeners and analytics.
    virtual ActionOutcome Execute(PlayerModel& player, bool commit) const = 0;
};

struct PlayerAction : GameAction<ActionKind::Client> {};
struct PlayerSynchronizedServerAction : GameAction<ActionKind::SynchronizedServer> {};
struct PlayerUnsynchronizedServerAction : GameAction<ActionKind::UnsynchronizedServer> {};

// Accepted only in development and tests.
struct CheatAction : PlayerAction {
    bool IsForDevelopment() const final { return true; }
};

} // namespace vettle

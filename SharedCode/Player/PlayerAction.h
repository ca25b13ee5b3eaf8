#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

struct PlayerModel;
PlayerModel& AsPlayer(PlayerModelBase& player); // the one cast from the platform's model to the game's

template <ActionKind kind> struct GameAction : ActionOf<kind> {
    ActionOutcome Run(PlayerModelBase& player, bool commit) const final { return Execute(AsPlayer(player), commit); }
    // Makes every check first; then, on commit, the change, the task facts, the messages and the analytics.
    virtual ActionOutcome Execute(PlayerModel& player, bool commit) const = 0;
};

struct PlayerAction : GameAction<ActionKind::Client> {};
struct PlayerSynchronizedServerAction : GameAction<ActionKind::SynchronizedServer> {};
struct PlayerUnsynchronizedServerAction : GameAction<ActionKind::UnsynchronizedServer> {};

// Accepted only where the game is developed and tested.
struct CheatAction : PlayerAction {
    bool IsForDevelopment() const final { return true; }
};

} // namespace vettle

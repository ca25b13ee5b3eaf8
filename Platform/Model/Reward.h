#pragma once

#include "Platform/Values/Owned.h"

namespace vettle {

class PlayerModelBase;
struct RewardSource; // the origin of a reward for analytics; the game defines it, and the platform only passes it on

// A reward in mails, purchases and divisions. The game's `PlayerReward` implements `Grant` by calling `Consume`.
struct PlayerRewardRoot : Polymorphic {
    virtual void Grant(PlayerModelBase& player, const RewardSource& source) const = 0;
    // False if the configuration no longer has the reward's content. Check this before the player pays.
    virtual bool CanBeGranted(const PlayerModelBase&) const { return true; }
};

} // namespace vettle

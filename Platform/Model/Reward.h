#pragma once

#include "Platform/Values/Owned.h"

namespace vettle {

class PlayerModelBase;
struct RewardSource; // where a gain belongs in the analytics: the game's own, the platform only hands it on

// A reward as mails, purchases and divisions carry it. The game's `PlayerReward` turns `Grant` into its own `Consume`.
struct PlayerRewardRoot : Polymorphic {
    virtual void Grant(PlayerModelBase& player, const RewardSource& source) const = 0;
    // Whether the configuration still has what it names. Whatever has a price asks before it takes it.
    virtual bool CanBeGranted(const PlayerModelBase&) const { return true; }
};

} // namespace vettle

#pragma once

#include "Platform/Values/EpochTime.h"
#include "Services/GameServices.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// How far the player has come on his way to what a level of the trophy road has opened. The device remembers each way
// until he has been there: who is cut off is led on, and who goes on without it is left in peace.
struct WayToFeature {
    bool stands = false;
    EpochTime session = {}; // in which he was led there last, by its start; 0: he hasn't answered the announcement yet
};

WayToFeature GetWayToFeature(int level);
void SetWayToFeature(int level, WayToFeature way);

// Whichever door he takes then, the feature welcomes him.
//     TournamentHUDParameters{IsOnWayTo<TournamentFeatureUnlockReward>()}
inline bool IsOnWayTo(std::optional<int> level) { return level && GetWayToFeature(*level).stands; }
template <class Unlock> bool IsOnWayTo() {
    return IsOnWayTo(FindUnlockLevel<Unlock>(Services().backend.Player().Config()));
}

} // namespace vettle

#pragma once

#include "Platform/Values/EpochTime.h"
#include "Services/GameServices.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// Whether the player still has to be led to a feature that a level of the trophy road has unlocked. The device
// remembers this until the player has visited the feature, or has chosen to continue without it.
struct FeatureUnlockProgress {
    bool isPending = false;
    // The start of the session in which the player was last led there. 0: the player has not answered the announcement
    // yet.
    EpochTime session = {};
};

FeatureUnlockProgress GetFeatureUnlockProgress(int level);
void SetFeatureUnlockProgress(int level, FeatureUnlockProgress progress);

// True until the player's first visit. Whichever way the player takes, the feature's window can then welcome the
// player:
//     TournamentHUDParameters{IsFeatureVisitPending<TournamentFeatureUnlockReward>()}
inline bool IsFeatureVisitPending(std::optional<int> level) {
    return level && GetFeatureUnlockProgress(*level).isPending;
}
template <class Unlock> bool IsFeatureVisitPending() {
    return IsFeatureVisitPending(FindUnlockLevel<Unlock>(Services().backend.Player().Config()));
}

} // namespace vettle

#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;
struct SeasonPassTaskModel;

struct SeasonPassUpdatedMessage {
    bool isNewStageUnlocked = false;
    bool isNewChapterUnlocked = false;
};
struct SeasonPassMissionsUpdatedMessage {};
struct SeasonPassTaskCompletedMessage {
    Ref<const SeasonPassTaskModel> model;
};
struct SeasonPassStageRewardsClaimedMessage {
    List<Poly<PlayerReward>> rewards;
};
struct SeasonPassSeasonFinishedMessage {
    ModelGuid eventId;
    List<Poly<PlayerReward>> grantedRewards;
};

} // namespace vettle

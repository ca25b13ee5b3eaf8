#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct DayByDayTaskModel;
struct PlayerReward;

struct DayByDayChapterProgressMessage {
    ModelGuid eventIndex;
    std::optional<int> unlockedChapterIndex; // none when the player has just started the event
    int chaptersCount = 0;
};
struct DayByDayXPUpdatedMessage {
    ModelGuid eventId;
    Text currencyName;
    int balance = 0;
    int amount = 0; // the change
};
struct DayByDayMilestoneReachedMessage {
    ModelGuid eventIndex;
    int reachedMilestoneIndex = 0;
    int milestonesCount = 0;
};
struct DayByDayMilestoneClaimedMessage {
    ModelGuid eventIndex;
    int claimedMilestoneIndex = 0;
    int milestonesCount = 0;
    List<Poly<PlayerReward>> rewards; // null if a final message with all rewards follows
};
struct DayByDayFinalRewardsClaimedMessage {
    ModelGuid eventId;
    List<Poly<PlayerReward>> rewards;
};
struct DayByDayTaskModelCompletedMessage {
    Ref<const DayByDayTaskModel> taskModel;
    ModelGuid eventId;
};

} // namespace vettle

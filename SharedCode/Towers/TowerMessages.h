#pragma once

#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct TowerRoomCompletedMessage {
    TowerId towerId;
    int roomIndex = 0; // counted from 0
    bool isVictory = false;
    List<Poly<PlayerReward>> consumedRewards = Empty;
};

} // namespace vettle

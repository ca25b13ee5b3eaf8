#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct BossFightMilestoneData;

// One stretch of the bar on the way from the damage before a fight to that after it.
struct BossProgressStep {
    int milestone = 0; // that is being filled, from 0
    int chests = 0;    // earned when this one is full; behind the last milestone
    bool isChest = false;
    std::int64_t from = 0, to = 0, goal = 0;
    double fromShare = 0, toShare = 0; // of the bar
    bool isReached = false;

    bool operator==(const BossProgressStep&) const = default;
};

struct BossProgress {
    std::int64_t damageBefore = 0, damageNow = 0; // in the whole event
    std::int64_t chestBefore = 0, chestNow = 0;   // towards the next endless chest
    std::int64_t damagePerChest = 0;              // 0: the event has none
    int earnedChests = 0;

    std::vector<BossProgressStep> Plan(const List<Owned<BossFightMilestoneData>>& milestones) const;
};

} // namespace vettle

#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct BossFightMilestoneData;

// One section of the progress bar's animation after a fight. Each section fills towards one milestone or chest.
struct BossProgressStep {
    int milestone = 0; // index of the milestone that is being filled
    int chests = 0;    // chests earned once this section is full; they follow the last milestone
    bool isChest = false;
    std::int64_t from = 0, to = 0, goal = 0;
    double fromShare = 0, toShare = 0; // fill of the bar, from 0 to 1
    bool isReached = false;

    bool operator==(const BossProgressStep&) const = default;
};

struct BossProgress {
    std::int64_t damageBefore = 0, damageNow = 0; // total damage in the event
    std::int64_t chestBefore = 0, chestNow = 0;   // damage towards the next endless chest
    std::int64_t damagePerChest = 0;              // 0: the event has none
    int earnedChests = 0;

    std::vector<BossProgressStep> Plan(const List<Owned<BossFightMilestoneData>>& milestones) const;
};

} // namespace vettle

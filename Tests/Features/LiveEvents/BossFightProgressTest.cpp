#include "Features/LiveEvents/BossFight/BossFightProgress.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Rewards/PlayerReward.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

// In "2: 40-50/60", the bar of the second milestone goes from 40 to 50 of 60 damage. "!" means that a milestone is
// reached, and "c" counts chests.
std::string Tell(const BossProgressStep& step) {
    return (step.isChest ? "c" + std::to_string(step.chests) : std::to_string(step.milestone + 1)) + ": " +
           std::to_string(step.from) + "-" + std::to_string(step.to) + "/" + std::to_string(step.goal) +
           (step.isReached ? "!" : "");
}

TEST(BossProgress, RisesFromMilestoneToMilestoneAndThenFillsChests) {
    List<Owned<BossFightMilestoneData>> milestones = Empty;
    for (const int threshold : {10, 30, 60}) {
        BossFightMilestoneData milestone;
        milestone.damageThreshold = threshold;
        milestones.Add(std::move(milestone));
    }
    struct Case {
        const char* name;
        BossProgress fight;
        std::vector<std::string> steps;
    };
    for (const Case& c : {
             Case{"within one", {.damageBefore = 12, .damageNow = 20}, {"2: 12-20/30"}},
             Case{"exactly there", {.damageBefore = 0, .damageNow = 10}, {"1: 0-10/10!", "2: 10-10/30"}},
             Case{"over two", {.damageBefore = 5, .damageNow = 45}, {"1: 5-10/10!", "2: 10-30/30!", "3: 30-45/60"}},
             Case{"the last one, without chests", {.damageBefore = 50, .damageNow = 99}, {"3: 50-60/60!"}},
             Case{"the last one, and two chests",
                  {.damageBefore = 50, .damageNow = 85, .chestNow = 5, .damagePerChest = 10, .earnedChests = 2},
                  {"3: 50-60/60!", "c1: 0-10/10!", "c2: 0-10/10!", "c2: 0-5/10"}},
             Case{"only chests",
                  {.damageBefore = 70, .damageNow = 74, .chestBefore = 3, .chestNow = 7, .damagePerChest = 10},
                  {"c0: 3-7/10"}},
         }) {
        SCOPED_TRACE(c.name);
        std::vector<std::string> descriptions;
        for (const BossProgressStep& step : c.fight.Plan(milestones)) {
            descriptions.push_back(Tell(step));
            EXPECT_EQ(step.isReached, step.toShare == 1);
        }
        EXPECT_EQ(descriptions, c.steps);
    }
    EXPECT_TRUE((BossProgress{.damageNow = 5}.Plan(Empty).empty()));
}

} // namespace
} // namespace vettle

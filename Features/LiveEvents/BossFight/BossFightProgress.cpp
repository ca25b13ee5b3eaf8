#include "Features/LiveEvents/BossFight/BossFightProgress.h"

#include "SharedCode/BossFight/BossFightConfigs.h"

namespace vettle {
namespace {

double ShareOf(std::int64_t value, std::int64_t start, std::int64_t end) {
    if (end - start < 1) return 1;
    return std::clamp(static_cast<double>(value - start) / static_cast<double>(end - start), 0.0, 1.0);
}

void AddChests(const BossProgress& fight, std::vector<BossProgressStep>& steps) {
    const auto add = [&](int chests, std::int64_t from, std::int64_t to, bool isReached) {
        steps.push_back({.chests = chests,
                         .isChest = true,
                         .from = from,
                         .to = to,
                         .goal = fight.damagePerChest,
                         .fromShare = ShareOf(from, 0, fight.damagePerChest),
                         .toShare = ShareOf(to, 0, fight.damagePerChest),
                         .isReached = isReached});
    };
    std::int64_t from = fight.chestBefore;
    for (int i = 1; i <= fight.earnedChests; ++i) {
        add(i, from, fight.damagePerChest, true);
        from = 0;
    }
    if (fight.earnedChests == 0 || fight.chestNow > 0) add(fight.earnedChests, from, fight.chestNow, false);
}

} // namespace

std::vector<BossProgressStep> BossProgress::Plan(const List<Owned<BossFightMilestoneData>>& milestones) const {
    std::vector<BossProgressStep> steps;
    const int count = milestones.Size();
    if (count == 0) return steps;
    const auto threshold = [&](int i) { return i < 0 ? 0 : milestones[std::min(i, count - 1)]->damageThreshold; };
    const auto countReached = [&](std::int64_t damage) {
        int reached = 0;
        for (int i = 0; i < count; ++i)
            if (milestones[i]->damageThreshold <= damage) reached = i + 1;
        return reached;
    };
    const int before = countReached(damageBefore), now = countReached(damageNow);
    const bool hasChests = damagePerChest > 0;
    if (before < count || !hasChests) {
        std::int64_t from = damageBefore;
        for (int i = std::min(before, count - 1); i <= std::min(now, count - 1); ++i) {
            const bool isReached = i >= before && i < now;
            const std::int64_t start = threshold(i - 1), end = threshold(i);
            const std::int64_t to = isReached ? end : damageNow;
            steps.push_back({.milestone = i,
                             .from = from,
                             .to = to,
                             .goal = end,
                             .fromShare = ShareOf(from, start, end),
                             .toShare = ShareOf(to, start, end),
                             .isReached = isReached});
            from = end;
        }
    }
    if (hasChests && now == count) AddChests(*this, steps);
    return steps;
}

} // namespace vettle

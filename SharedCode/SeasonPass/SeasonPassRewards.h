#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Unlocks the premium track of a chapter in the current season, and grants the rewards of its completed stages.
struct SeasonPassPremiumReward final : PlayerReward {
    int chapterIndex = 0;
    int extraPoints = 0; // 0 for the simple premium track

    SeasonPassPremiumReward() = default;
    SeasonPassPremiumReward(int chapterIndex, int extraPoints) : chapterIndex(chapterIndex), extraPoints(extraPoints) {}
    bool IsPremiumPlus() const { return extraPoints > 0; }

    static void Describe(Record<SeasonPassPremiumReward>& record);

protected:
    bool IsUseful(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
};

} // namespace vettle

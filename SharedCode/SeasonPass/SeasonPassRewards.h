#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Opens the premium track of a chapter of the current season, and grants what has been reached there.
struct SeasonPassPremiumReward final : PlayerReward {
    int chapterIndex = 0;
    int extraPoints = 0; // none for the plain track

    SeasonPassPremiumReward() = default;
    SeasonPassPremiumReward(int chapterIndex, int extraPoints) : chapterIndex(chapterIndex), extraPoints(extraPoints) {}
    bool IsPremiumPlus() const { return extraPoints > 0; }

    static void Describe(Record<SeasonPassPremiumReward>& record);

protected:
    bool IsOfUse(PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
};

} // namespace vettle

#pragma once

#include "Platform/Values/Owned.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class ConsumeTrophyRoadItemRewardsAction : public PlayerAction {
public:
    ConsumeTrophyRoadItemRewardsAction() = default;
    ConsumeTrophyRoadItemRewardsAction(int targetLevel, RewardSource analyticsSource)
        : _targetLevel(targetLevel), _analyticsSource(std::move(analyticsSource)) {}

    // Without `commit`, this succeeds without any check.
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ConsumeTrophyRoadItemRewardsAction>& record);

private:
    int _targetLevel = 0;
    Owned<RewardSource> _analyticsSource;
};

class ConsumeLevelRewardsCheatsAction : public CheatAction {
public:
    ConsumeLevelRewardsCheatsAction() = default;
    ConsumeLevelRewardsCheatsAction(int level, List<Poly<PlayerReward>> rewards)
        : _level(level), _rewards(std::move(rewards)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ConsumeLevelRewardsCheatsAction>& record);

private:
    int _level = 0;
    List<Poly<PlayerReward>> _rewards = Empty;
};

} // namespace vettle

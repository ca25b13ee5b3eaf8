#include "SharedCode/TrophyRoad/TrophyRoadActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

static void PublishClaim(PlayerModel& player, int level, GrantRecorder grants) {
    player.PublishTaskUpdateData(LevelCompletedInFeature{FeaturesWithLevels::TrophyRoad, 1});
    player.Publish(TrophyRoadRewardConsumedMessage{level, std::move(grants.rewards)});
}

ActionOutcome ConsumeTrophyRoadItemRewardsAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    TrophyRoadData& trophyRoad = player.TrophyRoad();
    const TrophyRoadLevelConfig* level = player.Config().trophyRoadLevels.Find(_targetLevel);
    if (trophyRoad.playerLevel < _targetLevel || !level) return PlatformResult::UnknownError;
    if (trophyRoad.GetIsClaimedReward(*level, player)) return PlatformResult::RewardAlreadyClaimed;

    trophyRoad.RegisterConsumedItem(_targetLevel);
    const RewardSource source = _analyticsSource ? *_analyticsSource : RewardSource();
    GrantRecorder grants;
    ConsumeAll(level->rewards, player, source, grants);
    PublishClaim(player, _targetLevel, std::move(grants));
    return ActionResult::Success;
}

ActionOutcome ConsumeLevelRewardsCheatsAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    GrantRecorder grants;
    ConsumeAll(_rewards, player, RewardSource(), grants);
    player.Publish(CheatRewardsResolvedMessage{grants.rewards});
    player.TrophyRoad().RegisterConsumedItem(_level);
    PublishClaim(player, _level, std::move(grants));
    return ActionResult::Success;
}

void ConsumeTrophyRoadItemRewardsAction::Describe(Record<ConsumeTrophyRoadItemRewardsAction>& record) {
    record.Code(151);
    record.Member(1, "_targetLevel", &ConsumeTrophyRoadItemRewardsAction::_targetLevel);
    record.Member(2, "_analyticsSource", &ConsumeTrophyRoadItemRewardsAction::_analyticsSource);
}

void ConsumeLevelRewardsCheatsAction::Describe(Record<ConsumeLevelRewardsCheatsAction>& record) {
    record.Code(155);
    record.Member(1, "_level", &ConsumeLevelRewardsCheatsAction::_level);
    record.Member(2, "_rewards", &ConsumeLevelRewardsCheatsAction::_rewards);
    record.AfterRead([](ConsumeLevelRewardsCheatsAction& action) {
        if (action._rewards.IsNull()) action._rewards = Empty;
    });
}

} // namespace vettle

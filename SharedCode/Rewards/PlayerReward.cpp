#include "SharedCode/Rewards/PlayerReward.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

void PlayerReward::Grant(PlayerModelBase& player, const RewardSource& source) const {
    Consume(AsPlayer(player), source);
}

void PlayerReward::Consume(PlayerModel& player, const RewardSource& source) const {
    GrantRecorder noRecorder = GrantRecorder::None();
    Consume(player, source, noRecorder);
}

// A reward may refer to content that the game no longer has. The error is logged here, so that the other rewards are
// still granted.
void PlayerReward::Consume(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    try {
        ConsumeCore(player, source, grants);
    } catch (const std::exception& problem) {
        player.Log().Error("A {0} could not be granted: {1}", FamilyOf<PlayerReward>().ClassOf(*this)->table().name,
                           problem.what());
    }
}

bool PlayerReward::CanBeGranted(const PlayerModelBase& player) const {
    return FindMissingRow(AsPlayer(player).Config(), *this).empty() && IsUseful(AsPlayer(player));
}

void ConsumeAll(const List<Poly<PlayerReward>>& rewards, PlayerModel& player, const RewardSource& source,
                GrantRecorder& grants) {
    for (const Poly<PlayerReward>& reward : rewards)
        if (reward) reward->Consume(player, source, grants);
}

void PlayerReward::Describe(Record<PlayerReward>& record) { record.CountsDepth(); }

} // namespace vettle

#include "SharedCode/Rewards/PlayerReward.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

void PlayerReward::Grant(PlayerModelBase& player, const RewardSource& source) const {
    Consume(AsPlayer(player), source);
}

void PlayerReward::Consume(PlayerModel& player, const RewardSource& source) const {
    GrantRecorder nobody = GrantRecorder::None();
    ConsumeCore(player, source, nobody);
}

void PlayerReward::Describe(Record<PlayerReward>& record) { record.CountsDepth(); }

} // namespace vettle

#include "SharedCode/Battles/CampaignBattle.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void SagaActiveBattle::Describe(Record<SagaActiveBattle>& record) {
    record.Base<ActiveBattleBase>();
    record.Code(3);
    record.Member(51, "SectorType", &SagaActiveBattle::sectorType);
    record.Member(52, "LevelIndex", &SagaActiveBattle::levelIndex);
    record.Member(53, "Difficulty", &SagaActiveBattle::difficulty);
    record.Member(54, "RewardsOneStar", &SagaActiveBattle::rewardsOneStar);
    record.Member(55, "RewardsTwoStars", &SagaActiveBattle::rewardsTwoStars);
    record.Member(56, "RewardsThreeStars", &SagaActiveBattle::rewardsThreeStars);
    record.Member(57, "RewardsDefeat", &SagaActiveBattle::rewardsDefeat);
    record.Member(58, "OpponentPower", &SagaActiveBattle::opponentPower);
}

} // namespace vettle

#include "SharedCode/BossFight/BossFightEventModel.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BossTicketState::Describe(Record<BossTicketState>& record) {
    record.Member(1, "CurrentAmount", &BossTicketState::currentAmount);
    record.Member(2, "FreeTicketTimerStartUtc", &BossTicketState::freeTicketTimerStartUtc);
    record.Member(3, "FreeTicketAmountAvailable", &BossTicketState::freeTicketAmountAvailable);
}

void BossFightEventModel::Describe(Record<BossFightEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(5);
    record.Member(1, "IsInfoPopupShown", &BossFightEventModel::isInfoPopupShown);
    record.Member(2, "IsPremiumUnlocked", &BossFightEventModel::isPremiumUnlocked);
    record.Member(3, "HighestReachedMilestoneIndex", &BossFightEventModel::highestReachedMilestoneIndex);
    record.Member(4, "HighestClaimedFreeMilestoneIndex", &BossFightEventModel::highestClaimedFreeMilestoneIndex);
    record.Member(5, "IsWelcomePopupShown", &BossFightEventModel::isWelcomePopupShown);
    record.Member(6, "CurrentMilestoneIndex", &BossFightEventModel::currentMilestoneIndex);
    record.Member(7, "TotalDealtDamage", &BossFightEventModel::totalDealtDamage);
    record.Member(8, "IsUserVisitedEvent", &BossFightEventModel::isUserVisitedEvent);
    record.Member(9, "TicketState", &BossFightEventModel::ticketState);
    record.Member(10, "IsEndPopupShown", &BossFightEventModel::isEndPopupShown);
    record.Member(11, "CompletedBattlesCount", &BossFightEventModel::completedBattlesCount);
    record.Member(12, "HighestClaimedPremiumMilestoneIndex", &BossFightEventModel::highestClaimedPremiumMilestoneIndex);
    record.Member(13, "AcceptedOnClientTime", &BossFightEventModel::acceptedOnClientTime);
    record.Member(14, "EndlessChestEarnedCount", &BossFightEventModel::endlessChestEarnedCount);
    record.Member(15, "EndlessChestProgress", &BossFightEventModel::endlessChestProgress);
}

} // namespace vettle

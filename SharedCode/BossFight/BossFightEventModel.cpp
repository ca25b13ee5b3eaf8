#include "SharedCode/BossFight/BossFightEventModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

namespace {

bool IsInitiatedEarlier(const BossFightEventModel& event, const BossFightEventModel& other) {
    const auto &time = event.acceptedOnClientTime, &otherTime = other.acceptedOnClientTime;
    if (time.has_value() != otherTime.has_value()) return time.has_value();
    return time != otherTime ? time < otherTime : event.id < other.id;
}

} // namespace

BossFightEventModel* FindBossFightEvent(PlayerModel& player, const BossFightEventMatchingKeyId& key) {
    BossFightEventModel* first = nullptr;
    for (BossFightEventModel* event : EventsOf<BossFightEventModel>(player)) {
        const BossFightEventContent* content = event->EventContent();
        if (!IsActivePhase(event->phase) || (content ? content->eventMatchingKey : nullptr) != key) continue;
        if (!first || IsInitiatedEarlier(*event, *first)) first = event;
    }
    return first;
}

void BossFightEventModel::AddTickets(PlayerModel& player, const RewardSource& source, int amount) {
    if (amount > 0) ticketState->currentAmount += amount;
    ReportTickets(player, source, amount);
}

bool BossFightEventModel::TryConsumeTickets(PlayerModel& player, const RewardSource& source, int amount) {
    if (amount <= 0 || ticketState->currentAmount < amount) return false;
    ticketState->currentAmount -= amount;
    ReportTickets(player, source, -amount);
    return true;
}

void BossFightEventModel::ReportTickets(PlayerModel& player, const RewardSource& source, int change) const {
    const BossFightEventContent* content = EventContent();
    if (!content || content->eventMatchingKey.IsNull()) return;
    const BossFightTicketMetaResource resource(content->eventMatchingKey);
    ReportResourceChange(player, resource, "boss_ticket", ItemCategory::Energy, ticketState->currentAmount, change,
                         source);
}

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

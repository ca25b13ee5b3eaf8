#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool FirstIAPBonusData::IsAllStepsClaimed() const {
    return isActivated && activeConfig && (isCompleted || currentStepIndex >= activeConfig->steps.Size());
}

std::optional<EpochTime> FirstIAPBonusData::GetNextClaimAvailableTime() const {
    return IsActive() ? std::optional(lastClaimedStepTime + activeConfig->stepClaimInterval) : std::nullopt;
}

FirstIAPBonusStepState FirstIAPBonusData::GetStepState(int stepIndex, EpochTime now) const {
    if (!isActivated) return FirstIAPBonusStepState::InProgress;
    if (IsAllStepsClaimed() || stepIndex < currentStepIndex) return FirstIAPBonusStepState::Claimed;
    const std::optional<EpochTime> next = GetNextClaimAvailableTime();
    const bool isReady = stepIndex == currentStepIndex && next && now > *next;
    return isReady ? FirstIAPBonusStepState::ReadyToClaim : FirstIAPBonusStepState::InProgress;
}

const List<Poly<PlayerReward>>& FirstIAPBonusData::GetStepRewards(int stepIndex) const {
    static const List<Poly<PlayerReward>> none = Empty;
    const bool exists = activeConfig && stepIndex >= 0 && stepIndex < activeConfig->steps.Size();
    return exists ? activeConfig->steps[stepIndex]->rewards : none;
}

void FirstIAPBonusData::OnStepClaimed(EpochTime time) {
    lastClaimedStepTime = time;
    isCompleted = ++currentStepIndex >= activeConfig->steps.Size();
}

void FirstIAPBonusData::OnClaimedInAppProduct(PlayerModel& player) {
    if (isActivated) return;
    isActivated = true;
    player.Publish(NotificationsUpdatedMessage{});
    player.Publish(FirstIAPBonusProgressionMessage{.isStart = true});
}

void FirstIAPBonusData::RefreshActiveConfig(const SharedGameConfig& config) {
    if (isActivated && activeConfig) return;
    const auto& bonuses = config.firstIAPBonusConfigs.Values();
    const auto active = std::ranges::find(bonuses, true, &FirstIAPBonusConfig::isActive);
    activeConfig = active == bonuses.end() ? nullptr : &*active;
}

void FirstIAPBonusNotificationsData::Describe(Record<FirstIAPBonusNotificationsData>& record) {
    record.Member(1, "IsShopSectionVisited", &FirstIAPBonusNotificationsData::isShopSectionVisited);
    record.Member(2, "IsPromoPopupVisited", &FirstIAPBonusNotificationsData::isPromoPopupVisited);
}

void FirstIAPBonusData::Describe(Record<FirstIAPBonusData>& record) {
    record.Member(1, "ActiveConfig", &FirstIAPBonusData::activeConfig).NullOnFailure();
    record.Member(2, "CurrentStepIndex", &FirstIAPBonusData::currentStepIndex);
    record.Member(3, "LastClaimedStepTime", &FirstIAPBonusData::lastClaimedStepTime);
    record.Member(4, "NotificationsData", &FirstIAPBonusData::notificationsData);
    record.Member(5, "IsActivated", &FirstIAPBonusData::isActivated);
    record.Member(6, "IsCompleted", &FirstIAPBonusData::isCompleted);
}

} // namespace vettle

#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Shop/NotificationsData.h"

namespace vettle {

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

#include "Features/LiveEvents/TLEChestEvent.h"

namespace vettle {

bool TleChestEventController::IsWelcomePopupRequired() const {
    return Model().IsInActivePhase() && !Model().isWelcomePopupShown;
}

bool TleChestEventController::IsEndSoonPopupRequired() const {
    const TLEChestEventModel& chest = Model();
    return chest.phase == LiveOpsEventPhase::EndingSoon && chest.keysAmount != 0 && chest.isWelcomePopupShown &&
           game.backend.Player().Now() - chest.endSoonPopupLastShowTime > Content().endSoonPopupRepeatDelay;
}

bool TleChestEventController::IsEndPopupRequired() const {
    return Model().phase == LiveOpsEventPhase::Review && !Model().isExpiredKeyConversionCompleted;
}

bool TleChestEventController::IsNotificationNeeded() const {
    const TLEChestEventModel& chest = Model();
    return chest.IsInActivePhase() && (!chest.isShopTabVisited || chest.keysAmount > 0);
}

TleChestEventController* TLEChestEventHandler::GetEventByKeyId(const Text& keyId) const {
    return FindEvent([&](const auto& chest) { return chest.Content().keyId == keyId; });
}

TleChestEventController* TLEChestEventHandler::FindWelcomePopup() const {
    return FindEvent(&TleChestEventController::IsWelcomePopupRequired);
}
TleChestEventController* TLEChestEventHandler::FindEndSoonPopup() const {
    return FindEvent(&TleChestEventController::IsEndSoonPopupRequired);
}
TleChestEventController* TLEChestEventHandler::FindEndPopup() const {
    return FindEvent(&TleChestEventController::IsEndPopupRequired);
}
bool TLEChestEventHandler::IsNotificationNeeded() const {
    return FindEvent(&TleChestEventController::IsNotificationNeeded);
}

} // namespace vettle

#include "Features/LiveEvents/BossFight/BossFightEvent.h"

#include "Platform/Engine/Core/Waits.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"

namespace vettle {

bool BossFightEventController::IsUnlockedForPlayer(PlayerModel& player) {
    return player.LiveOpsProgress().bossFightFeatureUnlocked;
}

bool BossFightEventController::IsWelcomePopupRequired() const {
    const BossFightEventModel& boss = Model();
    return boss.IsInActivePhase() && !boss.isWelcomePopupShown && !boss.isUserVisitedEvent &&
           IsUnlockedForPlayer(game.backend.Player());
}

bool BossFightEventController::IsEndPopupRequired() const {
    const BossFightEventModel& boss = Model();
    return boss.phase == LiveOpsEventPhase::Review && !boss.isEndPopupShown && boss.completedBattlesCount > 0;
}

void BossFightEventController::ScheduleNotificationRefresh() {
    _refresh.End();
    const BossFightEventModel& boss = Model();
    const std::optional<EpochTime> ready = boss.GetFreeTicketReadyTime();
    const EpochTime now = game.backend.Player().Now();
    if (!boss.IsInActivePhase() || !ready || *ready <= now) return;
    if (boss.schedule && *ready > boss.schedule->EnabledEndTime()) return;
    _refresh = Running(CallLater(
        (*ready - now).ToChrono(), [this] { onNotificationRefreshRequested.Raise(); },
        Clock::Real));
}

void BossFightEventController::OnPhaseChanged(LiveOpsEventPhase phase) {
    ScheduleNotificationRefresh();
    LiveEventController::OnPhaseChanged(phase);
}

void BossFightEventController::Dispose() {
    LiveEventController::Dispose();
    _refresh.End();
}

BossFightEventController* BossFightEventHandler::GetEventByMatchingKey(const BossFightEventMatchingKeyId& key) const {
    return FindEvent([&](const auto& boss) { return boss.Content().eventMatchingKey == key; });
}
BossFightEventController* BossFightEventHandler::FindWelcomePopup() const {
    return FindEvent(&BossFightEventController::IsWelcomePopupRequired);
}
BossFightEventController* BossFightEventHandler::FindEndPopup() const {
    return FindEvent(&BossFightEventController::IsEndPopupRequired);
}

} // namespace vettle

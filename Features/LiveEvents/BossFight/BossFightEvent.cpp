#include "Features/LiveEvents/BossFight/BossFightEvent.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Events/ProgressionEventHub.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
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

std::optional<EpochTime> BossFightEventController::GetFreeTicketReadyTime() const {
    const BossFightEventModel& boss = Model();
    const std::optional<EpochTime> ready = boss.GetFreeTicketReadyTime();
    return ready && boss.schedule && *ready > boss.schedule->EnabledEndTime() ? std::nullopt : ready;
}

void BossFightEventController::Initialize() {
    _tickets =
        game.hub.Listen<MetaResourceAmountUpdatedMessage>([this](const auto&) { ScheduleNotificationRefresh(); });
    ScheduleNotificationRefresh();
}

Task<> BossFightEventController::AwaitFreeTicketAsync() {
    co_await NextTurn(); // whoever asks for it may be in the middle of an action
    const std::optional<EpochTime> ready = GetFreeTicketReadyTime();
    const EpochTime now = game.backend.Player().Now();
    if (!Model().IsInActivePhase() || !ready || *ready <= now) co_return;
    co_await Delay((*ready - now).ToChrono(), Clock::Real);
    onNotificationRefreshRequested.Raise();
}

void BossFightEventController::OnPhaseChanged(LiveOpsEventPhase phase) {
    ScheduleNotificationRefresh();
    LiveEventController::OnPhaseChanged(phase);
}

void BossFightEventController::Dispose() {
    LiveEventController::Dispose();
    _tickets.End();
    _refresh.End();
}

BossFightEventHandler::BossFightEventHandler(const LiveEventsSurroundings& surroundings)
    : LiveEventsHandlerBase(5, surroundings) {
    onEventActivated.Add([this](BossFightEventController& event) {
        event.onNotificationRefreshRequested.Add([this] { onNotificationRefreshRequested.Raise(); });
    });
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

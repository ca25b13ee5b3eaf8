#include "Features/LiveEvents/BossFight/BossFightEvent.h"

#include "Platform/Engine/Core/Waits.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"

namespace vettle {

bool BossFightEventController::IsUnlockedForPlayer(const PlayerModel& player) {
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

void BossFightEventController::Initialize() { _announcingTickets = Running(AnnounceFreeTicketsAsync()); }

bool BossFightEventController::HasFreeTicket() const {
    const PlayerModel* const player = game.backend.PlayerUnchecked();
    if (!player || !player->FindEvent<BossFightEventModel>(id) || !Model().IsInActivePhase()) return false;
    const std::optional<EpochTime> ready = GetFreeTicketReadyTime();
    return ready && *ready <= player->Now();
}

// Checks the player's time in each frame, because a timer would stop while the game is in the background.
Task<> BossFightEventController::AnnounceFreeTicketsAsync() {
    for (;;) {
        co_await Until([this] { return !HasFreeTicket(); });
        co_await Until([this] { return HasFreeTicket(); });
        onNotificationRefreshRequested.Raise();
    }
}

void BossFightEventController::Dispose() {
    LiveEventController::Dispose();
    _announcingTickets.End();
}

BossFightEventHandler::BossFightEventHandler(const LiveEventsDependencies& dependencies)
    : LiveEventsHandlerBase(5, dependencies) {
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

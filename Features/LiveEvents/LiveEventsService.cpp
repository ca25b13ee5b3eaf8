#include "Features/LiveEvents/LiveEventsService.h"

#include "Services/Player/EventRewardsResourceProvider.h"
#include "Services/Session/ICustomAppStateManager.h"

namespace vettle {

LiveEventsService::LiveEventsService(const LiveEventsDependencies& dependencies, ICustomAppStateManager& appState)
    : _season(dependencies), _chests(dependencies), _dayByDay(dependencies), _bosses(dependencies),
      _rollingOffers(dependencies), _appState(appState) {}

void LiveEventsService::Retain(IAssetResourceContainer& resourceContainer) {
    if (auto* const looks = resourceContainer.GetResourceProvider<EventRewardsResourceProvider>())
        looks->findEventLook = [this](const PlayerReward& reward) {
            const LiveEventController* const event = FindEventOf(reward);
            return event ? &event->GetRewardStaticData() : nullptr;
        };
    if (std::exchange(_isInitialized, true)) return;
    for (ILiveEventsHandler* const handler : _handlers) {
        handler->Initialize();
        _changes.push_back(handler->onEventsChanged.Listen([this] { onEventsChanged.Raise(); }));
    }
    _appState.onStateChanged.Add<&LiveEventsService::OnAppStateChanged>(*this);
}

const LiveEventController* LiveEventsService::FindEventOf(const PlayerReward& reward) const {
    if (const auto* const key = dynamic_cast<const TLEChestKeyReward*>(&reward))
        return _chests.GetEventByKeyId(key->keyId);
    if (const auto* const points = dynamic_cast<const TLEDayByDayXPReward*>(&reward))
        return _dayByDay.GetEventByRewardId(points->rewardId);
    if (const auto* const ticket = dynamic_cast<const BossFightTicketReward*>(&reward))
        return _bosses.GetEventByMatchingKey(ticket->eventMatchingKey);
    return nullptr;
}

void LiveEventsService::OnAppStateChanged(ApplicationState state) {
    for (ILiveEventsHandler* const handler : _handlers) {
        if (state == ApplicationState::Game) handler->OnSessionEstablished();
        if (state == ApplicationState::SessionLost) handler->OnSessionLost();
    }
}

} // namespace vettle

#include "Features/LiveEvents/LiveEventsService.h"

#include "Services/Player/EventRewardsResourceProvider.h"
#include "Services/Session/ICustomAppStateManager.h"

namespace vettle {

LiveEventsService::LiveEventsService(const LiveEventsSurroundings& surroundings, ICustomAppStateManager& appState)
    : _season(surroundings), _chests(surroundings), _dayByDay(surroundings), _bosses(surroundings),
      _rollingOffers(surroundings), _appState(appState) {}

void LiveEventsService::Retain(IAssetResourceContainer& resourceContainer) {
    if (auto* const looks = resourceContainer.GetResourceProvider<EventRewardsResourceProvider>())
        looks->findKey = [this](const Text& keyId) {
            const TleChestEventController* const chest = _chests.GetEventByKeyId(keyId);
            return chest ? &chest->GetKeyStaticData() : nullptr;
        };
    if (std::exchange(_isInitialized, true)) return;
    for (ILiveEventsHandler* const handler : _handlers) handler->Initialize();
    _appState.onStateChanged.Add<&LiveEventsService::OnAppStateChanged>(*this);
}

void LiveEventsService::OnAppStateChanged(ApplicationState state) {
    for (ILiveEventsHandler* const handler : _handlers) {
        if (state == ApplicationState::Game) handler->OnSessionEstablished();
        if (state == ApplicationState::SessionLost) handler->OnSessionLost();
    }
}

} // namespace vettle

#include "Services/Analytics/DeferredAnalyticsHandler.h"

#include "Platform/Device/Analytics.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Analytics/AnalyticsActions.h"
#include "SharedCode/Analytics/AnalyticsMessages.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

DeferredAnalyticsHandler::DeferredAnalyticsHandler(UpdateService& update, ICustomAppStateManager& appState,
                                                   ProgressionEventHub& hub, BackendClient& backend,
                                                   const AnalyticsSender& provider)
    : _backend(backend), _provider(provider),
      _flush(hub.Listen<FlushDeferredAnalyticsMessage, &DeferredAnalyticsHandler::ResetCheckTimer>(*this)) {
    update.onUpdate.Add<&DeferredAnalyticsHandler::Update>(*this);
    appState.onSessionStarted.Add<&DeferredAnalyticsHandler::ResetCheckTimer>(*this);
}

void DeferredAnalyticsHandler::Update() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || player->Now() - _lastCheckedTime <= player->deferredAnalyticsModel->clientCheckRate) return;
    _lastCheckedTime = player->Now();
    if (player->deferredAnalyticsModel->eventsQueue.IsEmpty() || !_provider.IsStarted()) return;
    // Fails while there is no connection; the next check tries again.
    const double elapsed = ModelLog::Measure([&] { (void)_backend.ExecuteAction(SendDeferredAnalyticEventsAction()); });
    LogInfo(Format("[InvokeSendDeferredAnalyticEventsAction] execution time is: {0}ms, Elapsed: {1}",
                   static_cast<int>(elapsed), elapsed));
}

} // namespace vettle

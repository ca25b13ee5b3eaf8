#include "Architecture/Analytics/AnalyticsSenderService.h"

#include "Architecture/Backend/BackendClient.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

Task<> AnalyticsSenderService::InitializeConsentsAsync() {
    co_await _device.consent.UpdateAsync();
    co_await _device.consent.ShowIfRequiredAsync();
}

void AnalyticsSenderService::TrySendFirstStartEvent(std::string step) {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || player->playerProgress->tutorialData->IsBattlePhaseCompleted()) return;
    _device.productAnalytics.SendEvent(std::move(step));
}

} // namespace vettle

#include "Services/Player/PlayerProgressService.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

PlayerProgressService::PlayerProgressService(ProgressionEventHub& hub, BackendClient& backend)
    : _backend(backend), _experienceUpdated(hub.Listen<&PlayerProgressService::OnExperienceUpdated>(*this)) {}

int PlayerProgressService::CurrentPlayerLevel() const { return _backend.Player().TrophyRoad().playerLevel; }
int PlayerProgressService::CurrentPlayerExperience() const {
    return _backend.Player().TrophyRoad().currentPlayerExperience;
}

void PlayerProgressService::AddPlayerExperience(int amount) {
    (void)_backend.ExecuteAction(AddPlayerExperienceAction(amount)); // this action never fails
}

void PlayerProgressService::OnExperienceUpdated(const PlayerExperienceUpdatedMessage& message) {
    onPlayerXPChanged.Raise(message.experience, message.previousLevel, message.level);
}

} // namespace vettle

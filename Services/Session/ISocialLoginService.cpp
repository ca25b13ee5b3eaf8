#include "Services/Session/ISocialLoginService.h"

#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

bool ISocialLoginService::IsEmptyProgress(const PlayerModel& player) {
    return player.IsNewPlayer() && player.playerProgress->tutorialData->ids.IsEmpty();
}

} // namespace vettle

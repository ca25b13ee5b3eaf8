#include "Services/Shop/FreeDrop.h"

#include "Services/Player/ITutorialService.h"
#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool IsAvailableFreeDrop(const PlayerModel* player, const ITutorialService& tutorials, EpochTime now) {
    return player && player->Config().gachaChestsConfig->gachaChestIsFreeDrop && tutorials.IsLastPhaseCompleted() &&
           GetNextFreeDropTime(*player, now) <= ModelDuration();
}

ModelDuration GetNextFreeDropTime(const PlayerModel& player, EpochTime now) {
    return player.GachaChests().lastGiftClaimTime + player.Config().gachaChestsConfig->gachaChestFreePeriodHours - now;
}

} // namespace vettle

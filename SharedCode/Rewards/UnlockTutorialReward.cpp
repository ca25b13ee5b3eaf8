#include "SharedCode/Rewards/UnlockTutorialReward.h"

#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {

ActionOutcome ClaimUnlockTutorialReward(PlayerModel& player, bool commit, bool& isGranted, const char* feature) {
    const Owned<InitialCurrency>& reward = player.Config().globalOptions->featureUnlockTutorialReward;
    if (!reward) return PlatformResult::UnknownError;
    if (isGranted) return PlatformResult::RewardAlreadyClaimed;
    if (!commit) return ActionResult::Success;

    isGranted = true;
    CurrencyReward(reward->currency, reward->amount)
        .Consume(player, {.source = "unlock_tutorial", .extraInfo = feature});
    return ActionResult::Success;
}

} // namespace vettle

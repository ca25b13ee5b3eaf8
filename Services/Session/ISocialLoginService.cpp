#include "Services/Session/ISocialLoginService.h"

#include "Platform/Values/Format.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

std::string SocialLoginAttempt::ToString() const {
    return Format("SocialLoginAttempt(Platform: {0}, Trigger: {1}, Stage: {2}, Result: {3})", ToName(platform),
                  ToName(trigger), ToName(stage), result ? ToName(*result) : "none");
}

bool ISocialLoginService::IsEmptyProgress(const PlayerModel& player) {
    return player.IsNewPlayer() && player.Tutorial().ids.IsEmpty();
}

} // namespace vettle

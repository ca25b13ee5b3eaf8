#include "Features/Battle/UnseenVictory.h"

#include "Gameplay/BattleViews/BattleMode.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

static std::string Key() { return Format("untold_victory_{0}", Services().backend.Player().playerId.value); }

void RememberVictory(int stars) { Services().device.preferences.SetInt(Key(), stars); }
void ForgetVictory() { Services().device.preferences.Delete(Key()); }

Task<> ShowUnseenVictoryAsync(ByWaiter) {
    const int stars = Services().device.preferences.GetInt(Key());
    if (stars == 0) co_return;
    const std::optional<LevelContainer> level = co_await Services().map.levels.GetLevelContainerAsync();
    // The game may have ended before it had saved the fight.
    if (!level || Services().map.IsFirstCompletion()) co_return ForgetVictory();
    for (const auto& robot : Services().squads.GetSquadRobotContainers())
        if (robot) Services().robots.AddSelectRobot(robot);
    BattleEnd end{.isVictory = true, .progress = stars, .rewards = {}};
    // a first completion, since lessons lead only to new levels
    end.rewards.rewards = ToMetaRewards(CalculateRewards(level->rewardsForWin, true));
    co_await Services().battleModes.Find(LevelModes::PVE)->ShowResultAsync(std::move(end)).Try();
    co_await Until([] {
        return !Services().ui.IsOpenedWindow(UIId::VictoryWindow) && Services().curtain.ActiveSources().empty();
    });
}

} // namespace vettle

#include "Services/Battles/AutoplayService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool AutoplayService::IsUnlocked(const PlayerModel& player) const {
    return player.Config().globalOptions->IsAutoplayUnlocked(player);
}

bool AutoplayService::IsAutoplayTutorialConditionMet(LevelModes mode) const {
    const PlayerModel& player = _backend.Player();
    const BattleModeConfig* battle = player.Config().battleModesConfig.Find(mode);
    if (!battle) {
        LogError(Format("Unknown gameMode {0}", mode));
        return false;
    }
    return IsUnlocked(player) && !_tutorials.IsTutorialActive() &&
           !_tutorials.IsTutorialCompleted(TutorialType::Autoplay) &&
           _tutorials.IsTutorialCompleted(TutorialType::Tutorial_Phase_7) && battle->isForcedUserFirstMoveEnabled;
}

bool AutoplayService::TryStartAutoplayTutorial() {
    const LevelModes mode = _map.GetCurrentLevelMode();
    if (!IsAutoplayTutorialConditionMet(mode)) return false;
    if (mode == LevelModes::PVE) // prevents dialogues that would interrupt the lesson
        for (const auto dialogue : {MapDialogueType::PreBattle, MapDialogueType::PostBattleAny})
            _narrative.CompleteLevelNarrative(_map.GetCurrentMapType(), _map.GetCurrentMapDifficulty(),
                                              _map.GetCurrentLevelIndex(), dialogue);
    _tutorials.StartTutorial(TutorialType::Autoplay);
    _tutorials.CompleteTutorial(TutorialType::Autoplay); // marked at the start, so that it never runs again
    return true;
}

} // namespace vettle

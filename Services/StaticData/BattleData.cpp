#include "Services/StaticData/BattleData.h"

#include "Platform/Records/DescribeByName.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

AssetKeyId GetStaticDataKey(const NPCCharacteristics& npc) {
    if (npc.templateId.IsEmpty()) throw std::logic_error("TemplateId is null or empty for NPC");
    return {"Resources.Npc/" + npc.templateId.String() + "/StaticData/Params/EnemyStaticData.asset"};
}

const LevelDifficultyRewardsStaticData& LevelRewardsStaticData::GetDifficultyRewards(LevelDifficulty difficulty) const {
    return difficulty == LevelDifficulty::Hard     ? hardLevelData
           : difficulty == LevelDifficulty::Normal ? normalLevelData
                                                   : easyLevelData;
}

VETTLE_DESCRIBE(EnemyStaticData, id, sprite, battleViewTemplate, nameLocalizationKey, skeletonStaticData, levels,
                powerLevels, abilityStaticData, size, music, towerPreviewOffset, bossFightPreviewOffset,
                infoPopupPreviewOffset, infoPopupPreviewScale);
VETTLE_DESCRIBE(UnitLevelData, unit, level, elementType);
VETTLE_DESCRIBE(LevelWaveStaticData, entities);
VETTLE_DESCRIBE_MORE(LevelReward, CurrencyData, firstCompletionReward);
VETTLE_DESCRIBE(BaseLevelStaticData, description, music);
VETTLE_DESCRIBE_MORE(BaseWaveLevelStaticData, BaseLevelStaticData, levelEnvironment, waves, rewardsForWin,
                     rewardsForDefeat);
VETTLE_DESCRIBE(LevelDifficultyRewardsStaticData, rewards, rewardsForDefeat);
VETTLE_DESCRIBE(LevelRewardsStaticData, easyLevelData, normalLevelData, hardLevelData);
VETTLE_DESCRIBE(LevelDifficultyStaticData, waves, power);
VETTLE_DESCRIBE(TowerEnvironmentStaticData, levelEnvironment, music, musicBoss, musicMenu);
VETTLE_DESCRIBE(TournamentEnvironment, levelEnvironment, music);
VETTLE_DESCRIBE(TournamentEnvironmentsStaticData, environments);
VETTLE_DESCRIBE(TutorialRobotModuleData, tutorialLevel, moduleData);
VETTLE_DESCRIBE(TutorialRobotData, skeletonLevel, skeleton, headTutorialModuleData, torsoTutorialModuleData,
                legTutorialModuleData, leftHandTutorialModuleData, rightHandTutorialModuleData);
VETTLE_DESCRIBE(TutorialTurnsSequence, team, position);
VETTLE_DESCRIBE(TutorialWaveTurnsSequence, turnsSequences);
VETTLE_DESCRIBE_MORE(LevelStaticData, BaseLevelStaticData, levelEnvironment, rewards, easyLevelData, normalLevelData,
                     hardLevelData, energyPrice);
VETTLE_DESCRIBE_MORE(TutorialLevelStaticData, BaseWaveLevelStaticData, robotsData, turnsRounds);

} // namespace vettle

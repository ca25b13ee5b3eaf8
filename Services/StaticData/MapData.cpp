#include "Services/StaticData/MapData.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/DescribeByName.h"
#include "Platform/Values/Format.h"

namespace vettle {

const NarrativeStaticData* MapSectorNarrativesStaticData::TryGetDialogue(LevelDifficulty difficulty,
                                                                         MapDialogueType type, int levelIndex) const {
    const auto* levels = FindFirst(allDifficultiesNarratives, &MapDifficultyNarratives::difficulty, difficulty);
    const auto* level =
        levels ? FindFirst(levels->levelsNarratives, &MapLevelNarratives::levelIndex, levelIndex) : nullptr;
    const auto* dialogue = level ? FindFirst(level->dialogues, &MapDialogue::type, type) : nullptr;
    if (!dialogue) return nullptr;
    if (!dialogue->narrative)
        LogError(Format("Dialogue narrative unassigned for {0} in level {1}", ToName(type), levelIndex));
    const NarrativeStaticData* narrative = dialogue->narrative.Get();
    return narrative && narrative->narrativeType == NarrativeType::Dialogue ? narrative : nullptr;
}

const SpriteId& LevelDifficultySpriteStaticData::GetLevelFrame(LevelState state, LevelDifficulty difficulty) const {
    const List<LevelDifficultySprite>& frames = state == LevelState::Completed  ? levelFramesCompleted
                                                : state == LevelState::Unlocked ? levelFramesUnlocked
                                                                                : levelFramesLocked;
    if (const auto* const frame = FindFirst(frames, &LevelDifficultySprite::difficulty, difficulty))
        return frame->sprite;
    throw std::out_of_range(Format("a level has no frame for {0}, {1}", state, difficulty));
}

VETTLE_DESCRIBE(MapSectorStaticData, mapSectorType, localizationNameKey, maxLevels);
VETTLE_DESCRIBE(MapStaticData, sectors, groups);
VETTLE_DESCRIBE(LevelDifficultyCaption, difficulty, nameLocalizationKey);
VETTLE_DESCRIBE(RewardUnlockCondition, difficulty, progress);
VETTLE_DESCRIBE(MilestoneReward, milestone, rewards);
VETTLE_DESCRIBE(LevelProgressRewards, difficulty, milestoneRewards);
VETTLE_DESCRIBE(MapInfoStaticData, difficultyCaptions, difficultyData);
VETTLE_DESCRIBE(LevelDifficultySprite, difficulty, sprite);
VETTLE_DESCRIBE(LevelDifficultySpriteStaticData, levelFramesCompleted, levelFramesLocked, levelFramesUnlocked);
VETTLE_DESCRIBE(ScrollerParams, viewportOffset, inertialFramesCount, friction, minVelocityForMove);
VETTLE_DESCRIBE(GlobalMapSettingsStaticData, scrollerParams, maxSectorsInMemory, maxParallelLoads,
                framesPerGroupDeletion);
VETTLE_DESCRIBE(CharacterStaticData, team, nameLocalizedKey, character, icon, backgroundSprite, backgroundColor,
                borderColor, place);
VETTLE_DESCRIBE(NarrativeStaticData, narrativeType, muteMusic, clip, dialogues);
VETTLE_DESCRIBE(MapDialogue, type, narrative);
VETTLE_DESCRIBE(MapLevelNarratives, levelIndex, dialogues);
VETTLE_DESCRIBE(MapDifficultyNarratives, difficulty, levelsNarratives);
VETTLE_DESCRIBE(MapSectorNarrativesStaticData, allDifficultiesNarratives);
VETTLE_DESCRIBE(MapSectorsGroupStaticData, sectorTypes, groupType, music, nightMusic, ambience);
VETTLE_DESCRIBE(LevelDifficultyProgressData, mapType, progressToUnlock, progressRewards);
VETTLE_DESCRIBE(Dialogue, character, localizationTextKey);

} // namespace vettle

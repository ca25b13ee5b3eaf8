// The campaign map, its milestones, and the dialogues around its levels.
#pragma once

#include "Services/StaticData/StaticData.h"
#include "SharedCode/Map/MapData.h"

namespace vettle {

struct MapSectorStaticData {
    MapSectorType mapSectorType{};
    LocalizationKey localizationNameKey;
    int maxLevels = 0;

    static void Describe(Record<MapSectorStaticData>& record);
};

struct MapSectorsGroupStaticData { // sectors that the map shows together
    List<MapSectorType> sectorTypes;
    MapSectorsGroupType groupType{};
    AudioContainer music, ambience; // for the sectors of this group
    AudioContainer nightMusic;      // replaces `music` at higher difficulties

    static void Describe(Record<MapSectorsGroupStaticData>& record);
};

struct MapStaticData {
    List<MapSectorStaticData> sectors;
    List<MapSectorsGroupStaticData> groups;

    static void Describe(Record<MapStaticData>& record);
};

struct LevelDifficultyCaption {
    LevelDifficulty difficulty{};
    LocalizationKey nameLocalizationKey;

    static void Describe(Record<LevelDifficultyCaption>& record);
};

struct RewardUnlockCondition {
    LevelDifficulty difficulty{};
    int progress = 0;

    static void Describe(Record<RewardUnlockCondition>& record);
};

struct MilestoneReward {
    int milestone = 0;
    List<CurrencyData> rewards;

    static void Describe(Record<MilestoneReward>& record);
};

struct LevelProgressRewards {
    LevelDifficulty difficulty{};
    List<MilestoneReward> milestoneRewards;

    static void Describe(Record<LevelProgressRewards>& record);
};

struct LevelDifficultyProgressData { // for one sector
    MapSectorType mapType{};
    List<RewardUnlockCondition> progressToUnlock;
    List<LevelProgressRewards> progressRewards;

    static void Describe(Record<LevelDifficultyProgressData>& record);
};

struct MapInfoStaticData {
    List<LevelDifficultyCaption> difficultyCaptions;
    List<LevelDifficultyProgressData> difficultyData;

    static void Describe(Record<MapInfoStaticData>& record);
};

struct LevelDifficultySprite {
    LevelDifficulty difficulty{};
    SpriteId sprite;

    static void Describe(Record<LevelDifficultySprite>& record);
};

VETTLE_ENUM(LevelState, Locked = 0, Unlocked, Completed);

struct LevelDifficultySpriteStaticData { // the frames around levels on the map
    List<LevelDifficultySprite> levelFramesCompleted, levelFramesLocked, levelFramesUnlocked;

    const SpriteId& GetLevelFrame(LevelState state, LevelDifficulty difficulty) const;

    static void Describe(Record<LevelDifficultySpriteStaticData>& record);
};

struct ScrollerParams {
    Edges viewportOffset;             // margins of the screen, in pixels, in which touches do not move the content
    int inertialFramesCount = 4;      // the final speed is the average of this number of frames
    float friction = 0.94f;           // the share of the speed that is lost in a second
    float minVelocityForMove = 0.05f; // world units in one frame

    static void Describe(Record<ScrollerParams>& record);
};

struct GlobalMapSettingsStaticData {
    ScrollerParams scrollerParams;
    int maxSectorsInMemory = 6; // in groups of sectors, including those that are loading
    int maxParallelLoads = 1;
    int framesPerGroupDeletion = 1;

    static void Describe(Record<GlobalMapSettingsStaticData>& record);
};

struct CharacterStaticData {
    Team team{};
    LocalizationKey nameLocalizedKey;
    Text character;
    SpriteId icon, backgroundSprite;
    ColorId backgroundColor, borderColor;
    Text place; // the scenery in which the player meets the character

    static void Describe(Record<CharacterStaticData>& record);
};

struct Dialogue { // one spoken line
    DataRef<CharacterStaticData> character;
    LocalizationKey localizationTextKey;

    static void Describe(Record<Dialogue>& record);
};

VETTLE_ENUM(NarrativeType, Video = 0, Dialogue);

struct NarrativeStaticData {
    NarrativeType narrativeType{};
    bool muteMusic = false;
    Text clip; // only for a video
    List<Dialogue> dialogues;

    static void Describe(Record<NarrativeStaticData>& record);
};

struct MapDialogue {
    MapDialogueType type{};
    DataRef<NarrativeStaticData> narrative;

    static void Describe(Record<MapDialogue>& record);
};

struct MapLevelNarratives {
    int levelIndex = 0;
    List<MapDialogue> dialogues;

    static void Describe(Record<MapLevelNarratives>& record);
};

struct MapDifficultyNarratives {
    LevelDifficulty difficulty{};
    List<MapLevelNarratives> levelsNarratives;

    static void Describe(Record<MapDifficultyNarratives>& record);
};

struct MapSectorNarrativesStaticData {
    List<MapDifficultyNarratives> allDifficultiesNarratives;

    // Null: there is no dialogue at this moment. Videos do not count.
    const NarrativeStaticData* TryGetDialogue(LevelDifficulty difficulty, MapDialogueType type, int levelIndex) const;

    static void Describe(Record<MapSectorNarrativesStaticData>& record);
};

} // namespace vettle

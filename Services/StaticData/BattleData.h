// Enemies, levels and battlegrounds.
#pragma once

#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

struct NPCCharacteristics;

// Returns the key of this enemy's `EnemyStaticData` in the catalogue.
AssetKeyId GetStaticDataKey(const NPCCharacteristics& npc);

struct EnemyStaticData {
    Text id;
    SpriteId sprite;
    TemplateId battleViewTemplate;
    LocalizationKey nameLocalizationKey;
    DataRef<SkeletonStaticData> skeletonStaticData;
    List<RobotLevel> levels;
    List<int> powerLevels;
    List<DataRef<AbilityStaticData>> abilityStaticData;
    int size = 0;
    AudioContainer music;
    DataVector towerPreviewOffset, bossFightPreviewOffset, infoPopupPreviewOffset;
    float infoPopupPreviewScale = 1;

    static void Describe(Record<EnemyStaticData>& record);
};

struct UnitLevelData {
    DataRef<EnemyStaticData> unit;
    int level = 0;
    ElementType elementType{};

    static void Describe(Record<UnitLevelData>& record);
};

struct LevelWaveStaticData {
    List<UnitLevelData> entities = Empty;

    static void Describe(Record<LevelWaveStaticData>& record);
};

struct LevelReward : CurrencyData {
    bool firstCompletionReward = false;

    static void Describe(Record<LevelReward>& record);
};

using LevelDefeatReward = CurrencyData;

struct BaseLevelStaticData {
    Text description;
    AudioContainer music;

    static void Describe(Record<BaseLevelStaticData>& record);
};

struct BaseWaveLevelStaticData : BaseLevelStaticData {
    TemplateId levelEnvironment;
    List<LevelWaveStaticData> waves;
    List<LevelReward> rewardsForWin;
    List<LevelDefeatReward> rewardsForDefeat;

    static void Describe(Record<BaseWaveLevelStaticData>& record);
};

// The level of one battle. The tutorial's level comes from static data; for all others, the feature that starts the
// battle fills it in.
struct LevelContainer : BaseWaveLevelStaticData {
    LevelContainer() = default;
    explicit LevelContainer(const BaseWaveLevelStaticData& level) : BaseWaveLevelStaticData(level) {}

    int power = 0;
};

struct LevelDifficultyRewardsStaticData {
    List<LevelReward> rewards;
    List<LevelDefeatReward> rewardsForDefeat;

    static void Describe(Record<LevelDifficultyRewardsStaticData>& record);
};

struct LevelRewardsStaticData {
    LevelDifficultyRewardsStaticData easyLevelData, normalLevelData, hardLevelData;

    const LevelDifficultyRewardsStaticData& GetDifficultyRewards(LevelDifficulty difficulty) const;

    static void Describe(Record<LevelRewardsStaticData>& record);
};

struct LevelDifficultyStaticData {
    List<LevelWaveStaticData> waves;
    int power = 0;

    static void Describe(Record<LevelDifficultyStaticData>& record);
};

struct LevelStaticData : BaseLevelStaticData { // a level of the campaign
    TemplateId levelEnvironment;
    LevelRewardsStaticData rewards;
    LevelDifficultyStaticData easyLevelData, normalLevelData, hardLevelData;
    int energyPrice = 0;

    static void Describe(Record<LevelStaticData>& record);
};

struct TowerEnvironmentStaticData {
    TemplateId levelEnvironment;
    AudioContainer music, musicBoss, musicMenu;

    static void Describe(Record<TowerEnvironmentStaticData>& record);
};

struct TournamentEnvironment {
    TemplateId levelEnvironment;
    AudioContainer music;

    static void Describe(Record<TournamentEnvironment>& record);
};

struct TournamentEnvironmentsStaticData {
    List<TournamentEnvironment> environments;

    static void Describe(Record<TournamentEnvironmentsStaticData>& record);
};

struct TutorialRobotModuleData {
    int tutorialLevel = 0;
    DataRef<ModuleStaticData> moduleData;

    static void Describe(Record<TutorialRobotModuleData>& record);
};

struct TutorialRobotData {
    int skeletonLevel = 0;
    DataRef<SkeletonStaticData> skeleton;
    TutorialRobotModuleData headTutorialModuleData, torsoTutorialModuleData, legTutorialModuleData;
    TutorialRobotModuleData leftHandTutorialModuleData, rightHandTutorialModuleData;

    static void Describe(Record<TutorialRobotData>& record);
};

struct TutorialTurnsSequence { // one turn
    Team team{};
    int position = 1; // of the robot in its team, counted from 1

    static void Describe(Record<TutorialTurnsSequence>& record);
};

struct TutorialWaveTurnsSequence {
    List<TutorialTurnsSequence> turnsSequences;

    static void Describe(Record<TutorialWaveTurnsSequence>& record);
};

struct TutorialLevelStaticData : BaseWaveLevelStaticData { // the first battle, in which the order of turns is fixed
    List<TutorialRobotData> robotsData;
    List<TutorialWaveTurnsSequence> turnsRounds; // one element for each wave

    static void Describe(Record<TutorialLevelStaticData>& record);
};

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

VETTLE_ENUM(MapDialogueType, None = 0, PreBattle, PostBattleWin, PostBattleLose, PostBattleAny);

struct LevelDifficultyProgress {
    LevelDifficulty difficulty{};
    int progress = 0;

    static void Describe(Record<LevelDifficultyProgress>& record);
};

struct LevelCompletionData {
    int level = 0;
    List<Owned<LevelDifficultyProgress>> difficultyProgress;

    static void Describe(Record<LevelCompletionData>& record);
};

struct LevelNarrativesCompletion {
    int level = 0;
    List<MapDialogueType> completedDialogues;

    static void Describe(Record<LevelNarrativesCompletion>& record);
};

struct NarrativesCompletionData {
    LevelDifficulty difficulty{};
    List<Owned<LevelNarrativesCompletion>> levelCompletions;

    static void Describe(Record<NarrativesCompletionData>& record);
};

struct SectorProgressData {
    MapSectorType mapSectorType{};
    LevelDifficulty currentDifficulty{};
    List<Owned<LevelCompletionData>> levelCompletionData = Empty;
    LevelDifficulty hardestUsedDifficulty{};
    List<Owned<NarrativesCompletionData>> narrativesCompletionData = Empty;

    static void Describe(Record<SectorProgressData>& record);
};

struct MapData {
    MapSectorType currentMapSectorType{};
    int currentLevelIndex = 1;
    List<Owned<SectorProgressData>> sectorsData = Empty;
    MapSectorType lastOpenedSector{};

    static void Describe(Record<MapData>& record);
};

} // namespace vettle

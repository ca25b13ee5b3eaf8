// The player's progress on the map of the campaign: sectors, their levels at each difficulty, and the dialogues there.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"
#include "SharedCode/Map/Narratives.h"

namespace vettle {

struct LevelDifficultyProgress {
    LevelDifficulty difficulty{};
    int progress = 0; // in stars

    static void Describe(Record<LevelDifficultyProgress>& record);
};

struct LevelCompletionData {
    int level = 0;
    List<Owned<LevelDifficultyProgress>> difficultyProgress;

    const LevelDifficultyProgress* GetDifficultyProgress(LevelDifficulty difficulty) const;
    int GetStars() const; // of all difficulties together

    static void Describe(Record<LevelCompletionData>& record);
};

struct SectorProgressData {
    static constexpr int NO_SECTOR_PROGRESS = -1;
    static constexpr int NEXT_OPENED_LEVEL_SHIFT = 1;

    MapSectorType mapSectorType{};
    LevelDifficulty currentDifficulty{}; // the player's choice
    List<Owned<LevelCompletionData>> levelCompletionData = Empty;
    LevelDifficulty hardestUsedDifficulty{};
    List<Owned<NarrativesCompletionData>> narrativesCompletionData = Empty;

    int OpenedLevelsCounter() const { return levelCompletionData.Size() + NEXT_OPENED_LEVEL_SHIFT; }
    const LevelCompletionData* GetLevelProgress(int level) const;
    int GetMaxCompletedLevelAtDifficulty(LevelDifficulty difficulty) const; // or NO_SECTOR_PROGRESS
    int GetStars() const;
    void CompleteLevel(int level, LevelDifficulty difficulty, int stars); // never lowers the stars

    bool IsNarrativeCompleted(LevelDifficulty difficulty, int level, MapDialogueType type) const;
    void CompleteNarrative(LevelDifficulty difficulty, int level, MapDialogueType type);

    static void Describe(Record<SectorProgressData>& record);
};

struct MapData {
    MapSectorType currentMapSectorType{};
    int currentLevelIndex = 1;
    List<Owned<SectorProgressData>> sectorsData = Empty;
    MapSectorType lastOpenedSector{}; // the sector that was added last

    SectorProgressData* GetSectorProgress(MapSectorType sector); // null if the player has no progress there
    const SectorProgressData* GetSectorProgress(MapSectorType sector) const;
    SectorProgressData& AddSectorProgress(MapSectorType sector);
    SectorProgressData& GetOrAddSectorProgress(MapSectorType sector);
    int GetProgressByStars() const; // of all sectors, levels and difficulties together
    void CompleteLevel(MapSectorType sector, int level, LevelDifficulty difficulty, int stars);

    static void Describe(Record<MapData>& record);
};

} // namespace vettle

#include "SharedCode/Map/MapData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void LevelDifficultyProgress::Describe(Record<LevelDifficultyProgress>& record) {
    record.Member(1, "difficulty", &LevelDifficultyProgress::difficulty);
    record.Member(2, "progress", &LevelDifficultyProgress::progress);
}

void LevelCompletionData::Describe(Record<LevelCompletionData>& record) {
    record.Member(1, "level", &LevelCompletionData::level);
    record.Member(2, "difficultyProgress", &LevelCompletionData::difficultyProgress);
}

void LevelNarrativesCompletion::Describe(Record<LevelNarrativesCompletion>& record) {
    record.Member(1, "level", &LevelNarrativesCompletion::level);
    record.Member(2, "_completedDialogues", &LevelNarrativesCompletion::completedDialogues);
}

void NarrativesCompletionData::Describe(Record<NarrativesCompletionData>& record) {
    record.Member(1, "difficulty", &NarrativesCompletionData::difficulty);
    record.Member(2, "_levelCompletions", &NarrativesCompletionData::levelCompletions);
}

void SectorProgressData::Describe(Record<SectorProgressData>& record) {
    record.Member(1, "mapSectorType", &SectorProgressData::mapSectorType);
    record.Member(2, "currentDifficulty", &SectorProgressData::currentDifficulty);
    record.Member(3, "levelCompletionData", &SectorProgressData::levelCompletionData);
    record.Member(4, "hardestUsedDifficulty", &SectorProgressData::hardestUsedDifficulty);
    record.Member(5, "_narrativesCompletionData", &SectorProgressData::narrativesCompletionData);
}

void MapData::Describe(Record<MapData>& record) {
    record.Member(1, "currentMapSectorType", &MapData::currentMapSectorType);
    record.Member(2, "currentLevelIndex", &MapData::currentLevelIndex);
    record.Member(3, "sectorsData", &MapData::sectorsData);
    record.Member(4, "lastOpenedSector", &MapData::lastOpenedSector);
}

} // namespace vettle

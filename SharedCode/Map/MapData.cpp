#include "SharedCode/Map/MapData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"

namespace vettle {
namespace {

// Returns the first record whose `member` equals `value`, or null.
template <class Records, class Member, class Value> auto* Find(Records& records, Member member, Value value) {
    const auto found = std::ranges::find_if(records, [&](const auto& each) { return (*each).*member == value; });
    return found == records.end() ? nullptr : &**found;
}

template <class T, class Member, class Value> T& FindOrAdd(List<Owned<T>>& records, Member member, Value value) {
    if (T* found = Find(records, member, value)) return *found;
    T& added = records.AddNew().Renew();
    added.*member = value;
    return added;
}

template <class Records> int SumOfStars(const Records& records) {
    int stars = 0;
    for (const auto& each : records) stars = WrappingAdd(stars, each->GetStars());
    return stars;
}

} // namespace

const LevelDifficultyProgress* LevelCompletionData::GetDifficultyProgress(LevelDifficulty difficulty) const {
    return Find(difficultyProgress, &LevelDifficultyProgress::difficulty, difficulty);
}

int LevelCompletionData::GetStars() const {
    int stars = 0;
    for (const auto& each : difficultyProgress) stars = WrappingAdd(stars, each->progress);
    return stars;
}

const LevelCompletionData* SectorProgressData::GetLevelProgress(int level) const {
    return Find(levelCompletionData, &LevelCompletionData::level, level);
}

int SectorProgressData::GetMaxCompletedLevelAtDifficulty(LevelDifficulty difficulty) const {
    int highest = NO_SECTOR_PROGRESS;
    for (const auto& level : levelCompletionData) {
        const LevelDifficultyProgress* progress = level->GetDifficultyProgress(difficulty);
        if (progress && progress->progress > 0) highest = std::max(highest, level->level);
    }
    return highest;
}

int SectorProgressData::GetStars() const { return SumOfStars(levelCompletionData); }

void SectorProgressData::CompleteLevel(int level, LevelDifficulty difficulty, int stars) {
    auto& completion = FindOrAdd(levelCompletionData, &LevelCompletionData::level, level);
    auto& progress = FindOrAdd(completion.difficultyProgress, &LevelDifficultyProgress::difficulty, difficulty);
    progress.progress = std::max(progress.progress, stars);
}

bool SectorProgressData::IsNarrativeCompleted(LevelDifficulty difficulty, int level, MapDialogueType type) const {
    const auto* narratives = Find(narrativesCompletionData, &NarrativesCompletionData::difficulty, difficulty);
    const auto* seen =
        narratives ? Find(narratives->levelCompletions, &LevelNarrativesCompletion::level, level) : nullptr;
    return seen && seen->IsCompleted(type);
}

void SectorProgressData::CompleteNarrative(LevelDifficulty difficulty, int level, MapDialogueType type) {
    auto& narratives = FindOrAdd(narrativesCompletionData, &NarrativesCompletionData::difficulty, difficulty);
    FindOrAdd(narratives.levelCompletions, &LevelNarrativesCompletion::level, level).Complete(type);
}

const SectorProgressData* MapData::GetSectorProgress(MapSectorType sector) const {
    return Find(sectorsData, &SectorProgressData::mapSectorType, sector);
}
SectorProgressData* MapData::GetSectorProgress(MapSectorType sector) {
    return Find(sectorsData, &SectorProgressData::mapSectorType, sector);
}

SectorProgressData& MapData::AddSectorProgress(MapSectorType sector) {
    lastOpenedSector = sector;
    return *sectorsData.Add(SectorProgressData{.mapSectorType = sector});
}

SectorProgressData& MapData::GetOrAddSectorProgress(MapSectorType sector) {
    SectorProgressData* progress = GetSectorProgress(sector);
    return progress ? *progress : AddSectorProgress(sector);
}

int MapData::GetProgressByStars() const { return SumOfStars(sectorsData); }

void MapData::CompleteLevel(MapSectorType sector, int level, LevelDifficulty difficulty, int stars) {
    GetOrAddSectorProgress(sector).CompleteLevel(level, difficulty, stars);
}

void LevelDifficultyProgress::Describe(Record<LevelDifficultyProgress>& record) {
    record.Member(1, "difficulty", &LevelDifficultyProgress::difficulty);
    record.Member(2, "progress", &LevelDifficultyProgress::progress);
}

void LevelCompletionData::Describe(Record<LevelCompletionData>& record) {
    record.Member(1, "level", &LevelCompletionData::level);
    record.Member(2, "difficultyProgress", &LevelCompletionData::difficultyProgress);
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

// Queries about the player's progress in the campaign and the static data of its map. They change nothing. `MapService`
// answers them for the running game.
//
// Levels are counted from 1 within their sector. A level has up to three stars for each difficulty.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

std::optional<LevelDifficulty> NextDifficulty(LevelDifficulty difficulty); // none after `Hard`

class Campaign {
public:
    static constexpr int MAX_STARS_PER_LEVEL = 3;

    struct Stars {
        int progress = 0;
        int total = 0; // the maximum
    };

    virtual ~Campaign() = default;

    virtual const MapData& GetMapData() const = 0;
    virtual const MapStaticData& GetMapStaticData() const = 0;
    virtual const MapInfoStaticData& GetMapInfo() const = 0;

    // The player's current sector. `None`: the player has not entered one yet.
    MapSectorType GetCurrentMapType() const { return GetMapData().currentMapSectorType; }
    // The sector to continue in, or the first one.
    MapSectorType GetStartingMapType() const {
        return GetCurrentMapType() == MapSectorType::None ? MapSectorType::Junkyard : GetCurrentMapType();
    }
    int GetCurrentMapIndex() const { return IndexOf(GetCurrentMapType()); } // -1: the map does not contain the sector
    const SectorProgressData* GetCurrentSectorProgress() const { return GetSectorProgress(GetCurrentMapType()); }
    LevelDifficulty GetCurrentMapDifficulty() const { return GetMapDifficulty(GetCurrentMapType()); }
    int GetCurrentLevelIndex() const { return GetMapData().currentLevelIndex; }
    int GetOpenedLevelsCount() const;
    // The last completed level at the current difficulty. The next level can be played, all later ones are locked. -1:
    // the difficulty itself is locked.
    int GetCurrentMaxUnlockedLevel() const;
    bool IsLevelCompleted(int levelIndex) const; // at any difficulty
    bool IsFirstCompletion() const { return IsFirstCompletion(GetCurrentLevelIndex()); }
    bool IsFirstCompletion(int levelIndex) const; // whether the level has no stars yet at the current difficulty
    int GetCurrentMapLevelProgress(LevelDifficulty difficulty, int levelIndex) const;
    int GetCurrentMapTotalProgress(LevelDifficulty difficulty) const;
    bool IsDifficultyUnlocked(LevelDifficulty difficulty) const {
        return IsDifficultyUnlocked(difficulty, GetCurrentMapType());
    }
    bool WasDifficultyUsedInCurrentSector(LevelDifficulty difficulty) const;

    // Any sector
    const SectorProgressData* GetSectorProgress(MapSectorType sector) const; // null before its first level is completed
    const MapSectorStaticData* GetSectorStaticInfo(MapSectorType sector) const;
    LevelDifficulty GetMapDifficulty(MapSectorType sector) const;
    int GetMapLevelProgress(MapSectorType sector, LevelDifficulty difficulty, int levelIndex) const;
    Stars GetMapTotalProgress(LevelDifficulty difficulty, MapSectorType sector) const;
    int GetMaxPossibleProgressForSector(MapSectorType sector) const;
    int GetMaxPossibleProgress() const; // of all sectors and difficulties
    bool IsDifficultyUnlocked(LevelDifficulty difficulty, MapSectorType sector) const;
    bool IsPreviousEpisodeCompleted(MapSectorType sector) const; // if so, this sector is open
    MapSectorType GetLatestCompletedSector() const;

    // Sectors and groups in the order of the static data. After an unknown one, the first is returned.
    MapSectorsGroupType GetSectorGroup(MapSectorType sector) const;
    std::optional<MapSectorsGroupType> TryGetNextGroup(MapSectorsGroupType group) const;
    std::optional<MapSectorType> TryGetNextSector(MapSectorType sector) const;
    // Returns the sector that the first completion of this level opens. None if this is not the last level of its
    // sector, or if it has already been completed at another difficulty.
    std::optional<MapSectorType> GetSectorOpenedBy(MapSectorType sector, int level, LevelDifficulty difficulty) const;
    bool IsSectorTypePrevious(MapSectorType previous, MapSectorType next) const {
        return IndexOf(previous) < IndexOf(next);
    }

    // Null: there is no such data for the sector
    const LevelDifficultyProgressData* GetProgressData(MapSectorType sector) const;
    const List<MilestoneReward>* GetMilestones(MapSectorType sector, LevelDifficulty difficulty) const;
    // Returns how many stars of the previous difficulty unlock this one.
    std::optional<int> GetProgressToUnlock(MapSectorType sector, LevelDifficulty difficulty) const;

private:
    int IndexOf(MapSectorType sector) const;
};

// The currencies that a level pays.
using LevelPayment = OrderedMap<CurrenciesType, int>;

// If there are special rewards for the first completion, the first victory pays only these. All other victories pay the
// regular rewards.
LevelPayment CalculateRewards(const List<LevelReward>& rewardsForWin, bool isFirstCompletion);
LevelPayment CalculateDefeatRewards(const List<LevelDefeatReward>& rewardsForDefeat);
Poly<PlayerReward> ToMetaReward(CurrenciesType type, int amount);
List<Poly<PlayerReward>> ToMetaRewards(const LevelPayment& payment);

// Returns the milestones that were reached with the last `gained` of `total` stars.
std::vector<const MilestoneReward*> GetCrossedMilestones(const List<MilestoneReward>& milestones, int total,
                                                         int gained);

} // namespace vettle

// What the campaign's map says about a player: pure questions about his progress and the map's static data. The service
// answers them for the running game.
//
// Levels count from 1 within their sector and hold up to three stars at each difficulty.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

std::optional<LevelDifficulty> NextDifficulty(LevelDifficulty difficulty); // none is harder than Hard

class Campaign {
public:
    static constexpr int MAX_STARS_PER_LEVEL = 3;

    struct Stars {
        int progress = 0;
        int total = 0; // that could be earned
    };

    virtual ~Campaign() = default;

    virtual const MapData& GetMapData() const = 0;
    virtual const MapStaticData& GetMapStaticData() const = 0;
    virtual const MapInfoStaticData& GetMapInfo() const = 0;

    // Of the sector where the player is
    MapSectorType GetCurrentMapType() const { return GetMapData().currentMapSectorType; } // None before his first
    MapSectorType GetStartingMapType() const {                                            // where he goes on, or begins
        return GetCurrentMapType() == MapSectorType::None ? MapSectorType::Junkyard : GetCurrentMapType();
    }
    int GetCurrentMapIndex() const { return IndexOf(GetCurrentMapType()); } // -1: the map does not have it
    const SectorProgressData* GetCurrentSectorProgress() const { return GetSectorProgress(GetCurrentMapType()); }
    LevelDifficulty GetCurrentMapDifficulty() const { return GetMapDifficulty(GetCurrentMapType()); }
    int GetCurrentLevelIndex() const { return GetMapData().currentLevelIndex; }
    int GetOpenedLevelsCount() const;
    // At the chosen difficulty: levels up to this one are completed, the next one can be played, the others are locked.
    // -1 when the difficulty itself is.
    int GetCurrentMaxUnlockedLevel() const;
    bool IsLevelCompleted(int levelIndex) const; // at any difficulty
    bool IsFirstCompletion() const { return IsFirstCompletion(GetCurrentLevelIndex()); }
    bool IsFirstCompletion(int levelIndex) const; // a victory would be the first at the chosen difficulty
    int GetCurrentMapLevelProgress(LevelDifficulty difficulty, int levelIndex) const;
    int GetCurrentMapTotalProgress(LevelDifficulty difficulty) const;
    bool IsDifficultyUnlocked(LevelDifficulty difficulty) const {
        return IsDifficultyUnlocked(difficulty, GetCurrentMapType());
    }
    bool WasDifficultyUsedInCurrentSector(LevelDifficulty difficulty) const;

    // Of any sector
    const SectorProgressData* GetSectorProgress(MapSectorType sector) const; // null before its first level is completed
    const MapSectorStaticData* GetSectorStaticInfo(MapSectorType sector) const;
    LevelDifficulty GetMapDifficulty(MapSectorType sector) const;
    int GetMapLevelProgress(MapSectorType sector, LevelDifficulty difficulty, int levelIndex) const;
    Stars GetMapTotalProgress(LevelDifficulty difficulty, MapSectorType sector) const;
    int GetMaxPossibleProgressForSector(MapSectorType sector) const;
    bool IsDifficultyUnlocked(LevelDifficulty difficulty, MapSectorType sector) const;
    bool IsPreviousEpisodeCompleted(MapSectorType sector) const; // so that this one is open
    MapSectorType GetLatestCompletedSector() const;

    // The order of the map, which is that of its static data. After an unknown one comes the first.
    MapSectorsGroupType GetSectorGroup(MapSectorType sector) const;
    std::optional<MapSectorsGroupType> TryGetNextGroup(MapSectorsGroupType group) const;
    std::optional<MapSectorType> TryGetNextSector(MapSectorType sector) const;
    // That this level opens, completed there for the first time. Of several difficulties only one can do it.
    std::optional<MapSectorType> GetSectorOpenedBy(MapSectorType sector, int level, LevelDifficulty difficulty) const;
    bool IsSectorTypePrevious(MapSectorType previous, MapSectorType next) const {
        return IndexOf(previous) < IndexOf(next);
    }

    // Null for a sector without such data
    const LevelDifficultyProgressData* GetProgressData(MapSectorType sector) const;
    const List<MilestoneReward>* GetMilestones(MapSectorType sector, LevelDifficulty difficulty) const;
    // Stars of the difficulty before it that unlock this one.
    std::optional<int> GetProgressToUnlock(MapSectorType sector, LevelDifficulty difficulty) const;

private:
    int IndexOf(MapSectorType sector) const;
};

// What a level pays: each currency at most once.
using LevelPayment = OrderedMap<CurrenciesType, int>;

// The first victory pays what is kept for it, if anything is, and every other one the rest.
LevelPayment CalculateRewards(const List<LevelReward>& rewardsForWin, bool isFirstCompletion);
LevelPayment CalculateDefeatRewards(const List<LevelDefeatReward>& rewardsForDefeat);
Poly<PlayerReward> ToMetaReward(CurrenciesType type, int amount);
List<Poly<PlayerReward>> ToMetaRewards(const LevelPayment& payment);

// Reached by the last `gained` of these stars.
std::vector<const MilestoneReward*> GetCrossedMilestones(const List<MilestoneReward>& milestones, int total,
                                                         int gained);

} // namespace vettle

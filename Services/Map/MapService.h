#pragma once

#include "Services/Map/LevelProvider.h"
#include "Services/Map/MapAnimations.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Battles/LevelModes.h"

namespace vettle {

class BackendClient;
class MapResourceProvider;
struct SagaLevelCompletedMessage;

// The player's campaign: answers the queries of `Campaign`, and records changes. `levelIndex` counts from 1.
class MapService : public Service, public Campaign, public IResourceUser {
public:
    MapService(BackendClient& backend, AssetLoaderService& assetLoader)
        : levels(*this, assetLoader), _backend(backend) {}

    // The mode of the next battle. Set it before opening the battle's scene.
    LevelModes GetCurrentLevelMode() const { return _currentLevelMode; }
    void SetLevelMode(LevelModes mode) { _currentLevelMode = mode; }

    const MapData& GetMapData() const override;
    const MapStaticData& GetMapStaticData() const override;
    const MapInfoStaticData& GetMapInfo() const override;
    const LevelDifficultySpriteStaticData& GetLevelFrames() const; // the pictures around the number of a level
    const GlobalMapSettingsStaticData& GetGlobalMapSettings() const;

    void SetCurrentMapType(MapSectorType sector); // selects the sector
    void SetCurrentLevelIndex(int levelIndex);
    void SetMapDifficulty(MapSectorType sector, LevelDifficulty difficulty);
    void UpdateUsedDifficulty(LevelDifficulty difficulty);     // does not replace a harder one
    void ForceWriteUsedDifficulty(LevelDifficulty difficulty); // replaces a harder one, too

    // The rewards of a level in the current sector, for a victory (regardless of its stars) or a defeat.
    List<Poly<PlayerReward>> CalculatePveLevelRewards(const LevelContainer& level) const;
    List<Poly<PlayerReward>> CalculatePveLevelRewards(const List<LevelReward>& rewardsForWin, int levelIndex) const;
    List<Poly<PlayerReward>> CalculatePveLevelDefeatRewards(const LevelContainer& level) const;
    List<Poly<PlayerReward>> CalculateTutorialRewards(const LevelContainer& level, bool isVictory) const;

    // Call this after a battle whose rewards the player has already received. Claims the milestones that the battle has
    // reached.
    void ApplySagaLevelCompletion(const SagaLevelCompletedMessage& message);
    // Completes a level with `progress` stars and without a battle. Gives the player the level's rewards, but does not
    // claim milestones.
    Task<PveLevelCompletionResult> CompletePveLevel(MapSectorType sector, int levelIndex, int progress);

    // The sector and difficulty that the last completion unlocked. The screen that shows them resets them.
    MapSectorType GetNewUnlockedSector() const { return _newUnlockedSector; }
    void ResetNewUnlockedSector() { _newUnlockedSector = MapSectorType::None; }
    LevelDifficulty GetNewUnlockedDifficulty() const { return _newUnlockedDifficulty; } // `Easy`: none
    void ResetNewUnlockedDifficulty() { _newUnlockedDifficulty = LevelDifficulty::Easy; }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    Event<PveLevelCompletionResult> onPveCompleted;
    Event<LevelDifficulty> onDifficultyChanged; // of the current sector
    Event<MapSectorType> onNewSectorOpened;

    LevelProvider levels;
    MapAnimationsContainer animations;

private:
    PveLevelCompletionResult ApplyLevelCompletion(PveLevelCompletionResult completed);
    void UpdateNewUnlocks(const PveLevelCompletionResult& completed);
    std::vector<const MilestoneReward*> GetCrossedMilestonesOf(const PveLevelCompletionResult& completed) const;
    void ClaimMilestoneReward(const MilestoneReward& milestone, const PveLevelCompletionResult& completed);
    const MapResourceProvider& Resources() const;

    BackendClient& _backend;
    const MapResourceProvider* _resources = nullptr; // null until `Retain`
    LevelModes _currentLevelMode = LevelModes::PVE;
    MapSectorType _newUnlockedSector{};
    LevelDifficulty _newUnlockedDifficulty{};
};

} // namespace vettle

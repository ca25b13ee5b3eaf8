#pragma once

#include "Services/Map/LevelProvider.h"
#include "Services/Map/MapAnimations.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Battles/LevelModes.h"

namespace vettle {

class BackendClient;
class MapResourceProvider;
struct SagaLevelCompletedMessage;

// The player's way through the campaign: what he has reached (all questions of `Campaign`), and what changes it.
class MapService : public Service, public Campaign, public IResourceUser {
public:
    MapService(BackendClient& backend, AssetLoaderService& assetLoader)
        : levels(*this, assetLoader), _backend(backend) {}

    // The kind of battle that the battle scene runs next. Whoever leads there sets it.
    LevelModes GetCurrentLevelMode() const { return _currentLevelMode; }
    void SetLevelMode(LevelModes mode) { _currentLevelMode = mode; }

    const MapData& GetMapData() const override;
    const MapStaticData& GetMapStaticData() const override;
    const MapInfoStaticData& GetMapInfo() const override;
    const LevelDifficultySpriteStaticData& GetLevelFrames() const;
    const GlobalMapSettingsStaticData& GetGlobalMapSettings() const;

    void SetCurrentMapType(MapSectorType sector);
    void SetCurrentLevelIndex(int levelIndex);
    void SetMapDifficulty(MapSectorType sector, LevelDifficulty difficulty);
    void UpdateUsedDifficulty(LevelDifficulty difficulty);     // the hardest counts
    void ForceWriteUsedDifficulty(LevelDifficulty difficulty); // this one counts

    // What a victory in a level of the current sector pays, whatever its stars, and a defeat.
    List<Poly<PlayerReward>> CalculatePveLevelRewards(const LevelContainer& level) const;
    List<Poly<PlayerReward>> CalculatePveLevelRewards(const List<LevelReward>& rewardsForWin, int levelIndex) const;
    List<Poly<PlayerReward>> CalculatePveLevelDefeatRewards(const LevelContainer& level) const;
    List<Poly<PlayerReward>> CalculateTutorialRewards(const LevelContainer& level, bool isVictory) const;

    // A battle has been finished, and the player has its rewards. Pays out the milestones that it has reached.
    void ApplySagaLevelCompletion(const SagaLevelCompletedMessage& message);
    // As if it had been fought: gives the rewards of the level, but no milestone's.
    Task<PveLevelCompletionResult> CompletePveLevel(MapSectorType sector, int levelIndex, int progress);

    // What the last completion has opened, until somebody has shown it.
    MapSectorType GetNewUnlockedSector() const { return _newUnlockedSector; }
    void ResetNewUnlockedSector() { _newUnlockedSector = MapSectorType::None; }
    LevelDifficulty GetNewUnlockedDifficulty() const { return _newUnlockedDifficulty; } // Easy: none
    void ResetNewUnlockedDifficulty() { _newUnlockedDifficulty = LevelDifficulty::Easy; }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    Event<PveLevelCompletionResult> onPveCompleted;
    Event<LevelDifficulty> onDifficultyChanged; // of the sector where the player is
    Event<MapSectorType> onNewSectorOpened;

    LevelProvider levels;
    MapAnimationsContainer animations;

private:
    PveLevelCompletionResult ApplyLevelCompletion(PveLevelCompletionResult completed);
    void NoteWhatHasOpened(const PveLevelCompletionResult& completed);
    std::vector<const MilestoneReward*> GetCrossedMilestonesOf(const PveLevelCompletionResult& completed) const;
    void ClaimMilestoneReward(const MilestoneReward& milestone, const PveLevelCompletionResult& completed);
    const MapResourceProvider& Resources() const;

    BackendClient& _backend;
    const MapResourceProvider* _resources = nullptr; // while it is retained
    LevelModes _currentLevelMode = LevelModes::PVE;
    MapSectorType _newUnlockedSector{};
    LevelDifficulty _newUnlockedDifficulty{};
};

} // namespace vettle

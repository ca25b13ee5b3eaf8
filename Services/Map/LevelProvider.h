#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

class AssetLoaderService;
class Campaign;

// Provides the data for a battle. A campaign level has separate waves, rewards and power for each difficulty; the
// player's current difficulty in the sector decides which are used.
class LevelProvider : public Service {
public:
    LevelProvider(const Campaign& campaign, AssetLoaderService& assetLoader)
        : _campaign(campaign), _assetLoader(assetLoader) {}

    // Loads a level of the current sector. The reference is empty if the level does not exist.
    Task<AssetReference<LevelStaticData>> LoadLevelAsync(int levelIndex);
    Task<std::optional<LevelContainer>> GetLevelContainerAsync(); // the current level
    Task<std::optional<LevelContainer>> GetLevelContainerAsync(int levelIndex);

    // Only the scene and the music: the opponents come from the league.
    Task<LevelContainer> GetTournamentLevelContainerAsync();

    // Loads an enemy that a configuration table names. Returns none if the enemy has no static data. Loaded enemies
    // stay in memory.
    Task<std::optional<UnitLevelData>> LoadEnemyAsync(NPCTemplateId enemy, int level, ElementType element);

private:
    const Campaign& _campaign;
    AssetLoaderService& _assetLoader;
    std::map<Text, AssetReference<EnemyStaticData>> _enemies;
};

LevelContainer ToLevelContainer(const LevelStaticData& level, LevelDifficulty difficulty);

} // namespace vettle

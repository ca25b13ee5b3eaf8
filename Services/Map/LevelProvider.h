#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

class AssetLoaderService;
class Campaign;

// Gives the level that a battle is built from. A level of the campaign has whole sets of waves, rewards and power for
// each difficulty, and the one that the player has chosen for the sector is taken.
class LevelProvider : public Service {
public:
    LevelProvider(const Campaign& campaign, AssetLoaderService& assetLoader)
        : _campaign(campaign), _assetLoader(assetLoader) {}

    // Of the current sector. Empty when it is not there.
    Task<AssetReference<LevelStaticData>> LoadLevelAsync(int levelIndex);
    Task<std::optional<LevelContainer>> GetLevelContainerAsync(); // the current one
    Task<std::optional<LevelContainer>> GetLevelContainerAsync(int levelIndex);

    Task<LevelContainer> GetTournamentLevelContainerAsync(); // the opponents come from elsewhere

    // An enemy whom a table of the configuration names. Empty when nobody has drawn him. His record stays for good.
    Task<std::optional<UnitLevelData>> LoadEnemyAsync(NPCTemplateId enemy, int level, ElementType element);

private:
    const Campaign& _campaign;
    AssetLoaderService& _assetLoader;
    std::map<Text, AssetReference<EnemyStaticData>> _enemies;
};

LevelContainer ToLevelContainer(const LevelStaticData& level, LevelDifficulty difficulty);

} // namespace vettle

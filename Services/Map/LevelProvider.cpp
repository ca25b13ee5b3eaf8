#include "Services/Map/LevelProvider.h"

#include "Services/Assets/AssetLoaderService.h"
#include "Services/Map/Campaign.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

LevelContainer ToLevelContainer(const LevelStaticData& level, LevelDifficulty difficulty) {
    const LevelDifficultyRewardsStaticData& rewards = level.rewards.GetDifficultyRewards(difficulty);
    const LevelDifficultyStaticData& fight = difficulty == LevelDifficulty::Hard     ? level.hardLevelData
                                             : difficulty == LevelDifficulty::Normal ? level.normalLevelData
                                                                                     : level.easyLevelData;
    LevelContainer container;
    container.description = level.description;
    container.levelEnvironment = level.levelEnvironment;
    container.music = level.music;
    container.waves = fight.waves;
    container.power = fight.power;
    container.rewardsForWin = rewards.rewards;
    container.rewardsForDefeat = rewards.rewardsForDefeat;
    return container;
}

Task<AssetReference<LevelStaticData>> LevelProvider::LoadLevelAsync(int levelIndex) {
    return _assetLoader.LoadAsync<LevelStaticData>(GetLevelKey(_campaign.GetCurrentMapType(), levelIndex));
}

Task<std::optional<LevelContainer>> LevelProvider::GetLevelContainerAsync() {
    return GetLevelContainerAsync(_campaign.GetCurrentLevelIndex());
}

Task<std::optional<LevelContainer>> LevelProvider::GetLevelContainerAsync(int levelIndex) {
    const MapSectorType sector = _campaign.GetCurrentMapType();
    const AssetReference<LevelStaticData> level = co_await LoadLevelAsync(levelIndex);
    if (!level) co_return std::nullopt;
    co_return ToLevelContainer(level.Asset(), _campaign.GetMapDifficulty(sector));
}

Task<std::optional<UnitLevelData>> LevelProvider::LoadEnemyAsync(NPCTemplateId enemy, int level, ElementType element) {
    if (!_enemies.contains(enemy.AsText())) {
        NPCCharacteristics row;
        row.templateId = enemy;
        auto loaded = co_await _assetLoader.LoadAsync<EnemyStaticData>(GetStaticDataKey(row).value.String());
        if (!loaded) co_return std::nullopt;
        _enemies.emplace(enemy.AsText(), std::move(loaded)); // does nothing if another call has loaded it meanwhile
    }
    UnitLevelData entry{.unit = {}, .level = level, .elementType = element};
    static_cast<ConfigRefBase&>(entry.unit) = ConfigRefBase(enemy.AsText(), &_enemies.at(enemy.AsText()).Asset());
    co_return entry;
}

Task<LevelContainer> LevelProvider::GetTournamentLevelContainerAsync() {
    const auto places =
        co_await _assetLoader.LoadAsync<TournamentEnvironmentsStaticData>("TournamentEnvironmentsStaticData");
    if (!places || places->environments.IsEmpty())
        throw std::runtime_error("TournamentEnvironmentsStaticData has no environments");
    const TournamentEnvironment place = GetRandomElement(places->environments);
    LevelContainer container;
    container.waves = Empty;
    container.levelEnvironment = place.levelEnvironment;
    container.music = place.music;
    co_return container;
}

} // namespace vettle

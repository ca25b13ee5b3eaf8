#include "Services/Map/LevelProvider.h"

#include "Services/Assets/AssetLoaderService.h"
#include "Services/Map/Campaign.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Utils/Chance.h"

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

Task<LevelContainer> LevelProvider::GetTournamentLevelContainerAsync() {
    const auto places =
        co_await _assetLoader.LoadAsync<TournamentEnvironmentsStaticData>("TournamentEnvironmentsStaticData");
    if (!places || places->environments.IsEmpty()) throw std::runtime_error("the tournament has no battleground");
    const TournamentEnvironment place = GetRandomElement(places->environments);
    LevelContainer container;
    container.waves = Empty;
    container.levelEnvironment = place.levelEnvironment;
    container.music = place.music;
    co_return container;
}

} // namespace vettle

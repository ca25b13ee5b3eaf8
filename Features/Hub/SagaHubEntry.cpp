#include "Features/Hub/SagaHubEntry.h"

#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

// The enemies of the next level; empty if all levels are won.
std::vector<UnitLevelData> FindNextEnemies(MapSectorType sector) {
    const MapService& map = Services().map;
    const std::string key = GetLevelKey(sector, std::max(0, map.GetCurrentMaxUnlockedLevel()) + 1);
    if (!Services().assetLoader.Has<LevelStaticData>(key)) return {};
    const auto level = Services().assetLoader.LoadNow<LevelStaticData>(key);
    const LevelContainer next = ToLevelContainer(level.Asset(), map.GetCurrentMapDifficulty());
    if (next.waves.IsEmpty()) return {};
    return {next.waves[0].entities.begin(), next.waves[0].entities.end()};
}

// A player without progress sees the first sector.
HubEntryState ReadSaga() {
    const MapService& map = Services().map;
    const MapSectorType sector = map.GetStartingMapType();
    Campaign::Stars stars;
    for (const LevelDifficulty difficulty : {LevelDifficulty::Easy, LevelDifficulty::Normal, LevelDifficulty::Hard}) {
        const Campaign::Stars earned = map.GetMapTotalProgress(difficulty, sector);
        stars = {stars.progress + earned.progress, stars.total + earned.total};
    }
    const MapSectorStaticData* const look = map.GetSectorStaticInfo(sector);
    return {.title = Translate("common_txt_saga"),
            .text = Translate("hub_saga_progress", look ? Translate(look->localizationNameKey) : "", stars.progress,
                              stars.total),
            .place = std::string(ToName(sector)),
            .guests = FindNextEnemies(sector)};
}

void EnterSaga() {
    if (!Services().input.GetInputState()) return;
    Services().map.SetLevelMode(LevelModes::PVE);
    Services().states.Enter<LoadLevelState>(SceneName::Map);
}

} // namespace

std::vector<HubEntry> ListSaga(HubPresentableType /*place*/) {
    return {{HubEntryDescriptor("Saga"), ReadSaga, EnterSaga}};
}

} // namespace vettle

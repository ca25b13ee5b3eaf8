#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

// The map's static data, loaded at launch, and the keys of what it loads when it is seen.
class MapResourceProvider : public ResourceProvider<> {
public:
    Resource<MapStaticData> map{this};
    Resource<MapInfoStaticData> info{this};
    Resource<GlobalMapSettingsStaticData> globalMapSettings{this};
    Resource<LevelDifficultySpriteStaticData> levelFrames{this};
};

std::string GetLevelKey(MapSectorType sector, int level); // of its `LevelStaticData`
std::string GetLocalMapKey(MapSectorType sector);         // of the template that shows the sector
std::string GetGlobalMapSectorsGroupKey(MapSectorsGroupType group);
std::string GetMapNarrativesKey(MapSectorType sector); // of its `MapSectorNarrativesStaticData`

} // namespace vettle

#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

// The map's static data, which is loaded at launch, and the keys of assets that are loaded when they are needed.
class MapResourceProvider : public ResourceProvider<> {
public:
    Resource<MapStaticData> map{this};
    Resource<MapInfoStaticData> info{this};
    Resource<GlobalMapSettingsStaticData> globalMapSettings{this};
    Resource<LevelDifficultySpriteStaticData> levelFrames{this};
};

std::string GetLevelKey(MapSectorType sector, int level); // key of a `LevelStaticData`
std::string GetLocalMapKey(MapSectorType sector);         // key of the template that displays the sector
std::string GetGlobalMapSectorsGroupKey(MapSectorsGroupType group);
std::string GetMapNarrativesKey(MapSectorType sector); // key of a `MapSectorNarrativesStaticData`

} // namespace vettle

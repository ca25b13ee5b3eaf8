#include "Features/Map/MapTemplates.h"

#include "Features/Map/GlobalMap.h"
#include "Features/Map/MapEpisode.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Map/MapResourceProvider.h"

namespace vettle {

void AddMapTemplates(Catalogue& catalogue, const MapStaticData& map) {
    AddTemplate<GlobalMap>(catalogue, "GlobalMap");
    for (const MapSectorStaticData& sector : map.sectors)
        AddTemplate<MapEpisode>(catalogue, GetLocalMapKey(sector.mapSectorType));
    for (const MapSectorsGroupStaticData& group : map.groups)
        AddTemplate<GlobalMapSectorGroup>(catalogue, GetGlobalMapSectorsGroupKey(group.groupType));
}

} // namespace vettle

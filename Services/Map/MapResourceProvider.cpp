#include "Services/Map/MapResourceProvider.h"

#include "Platform/Values/Format.h"

namespace vettle {

std::string GetLevelKey(MapSectorType sector, int level) { return Format("LevelStaticData/{0}_{1}", sector, level); }
std::string GetLocalMapKey(MapSectorType sector) { return Format("MapEpisode/{0}", sector); }
std::string GetGlobalMapSectorsGroupKey(MapSectorsGroupType group) { return Format("GlobalMapSectorGroup/{0}", group); }
std::string GetMapNarrativesKey(MapSectorType sector) { return Format("MapSectorNarrativesStaticData/{0}", sector); }

} // namespace vettle

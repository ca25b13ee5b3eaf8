#pragma once

namespace vettle {

class Catalogue;
struct MapStaticData;

// One template for each sector and each group of the map: a new one needs its layout, but no code.
void AddMapTemplates(Catalogue& catalogue, const MapStaticData& map);

} // namespace vettle

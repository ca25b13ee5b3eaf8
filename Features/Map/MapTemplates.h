#pragma once

namespace vettle {

class Catalogue;
struct MapStaticData;

// Adds a template for each sector and each group of the map. A new sector or group needs a layout, but no code.
void AddMapTemplates(Catalogue& catalogue, const MapStaticData& map);

} // namespace vettle

// Materials that all objects of one kind share. A change affects all of these objects and is permanent.
#pragma once

#include "Platform/Engine/Render/Material.h"

namespace vettle {

class Catalogue;

void AddSharedMaterials(Catalogue& catalogue);

bool IsSharedMaterial(std::string_view name); // "MapPoint" or "UnitMarker"
MaterialPointer GetSharedMaterial(const std::string& name);

} // namespace vettle

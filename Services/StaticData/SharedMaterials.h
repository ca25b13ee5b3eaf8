// Materials that all things of a kind are drawn with: a change shows on every one of them, and lasts.
#pragma once

#include "Platform/Engine/Render/Material.h"

namespace vettle {

class Catalogue;

void AddSharedMaterials(Catalogue& catalogue);

bool IsSharedMaterial(std::string_view name); // "MapPoint", "UnitMarker"
MaterialPointer GetSharedMaterial(const std::string& name);

} // namespace vettle

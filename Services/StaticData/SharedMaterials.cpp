#include "Services/StaticData/SharedMaterials.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Values/List.h"
#include "Services/GameServices.h"

namespace vettle {
namespace {

struct SharedMaterial {
    MaterialPointer material;
};

constexpr std::array kNames{"MapPoint", "UnitMarker"};

std::string KeyOf(std::string_view name) { return "Materials/" + std::string(name); }

} // namespace

void AddSharedMaterials(Catalogue& catalogue) {
    for (const char* name : kNames)
        catalogue.AddRecord<SharedMaterial>(KeyOf(name),
                                            [shared = SharedMaterial{std::make_shared<Material>()}] { return shared; });
}

bool IsSharedMaterial(std::string_view name) { return HasItem(kNames, name); }

MaterialPointer GetSharedMaterial(const std::string& name) {
    const auto found = Services().engine.catalogue.LoadNow<SharedMaterial>(KeyOf(name));
    if (!found) throw std::invalid_argument("there is no material " + name);
    return found->material;
}

} // namespace vettle

#include "UI/Robots/RarityRays.h"

#include "Platform/Engine/Core/Loop.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void RarityRays::Show(Rarity rarity) {
    const auto* const look = FindFirst(StaticData().colors->rarityColors, &RarityColor::rarity, rarity);
    if (!look) return;
    Color color = look->color.ToColor();
    color.a = 0.05f + 0.02f * static_cast<float>(rarity);
    for (Image* const ray : _rays) ray->color = color;
}

void RarityRays::OnUpdate() { rotation = rotation + 6 * Loop::Current().clocks.Delta(); }

} // namespace vettle

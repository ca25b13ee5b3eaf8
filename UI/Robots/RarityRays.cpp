#include "UI/Robots/RarityRays.h"

#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void RarityRays::Show(Rarity rarity) {
    const auto* const look = FindFirst(StaticData().colors->rarityColors, &RarityColor::rarity, rarity);
    if (!look) return;
    Color shown = look->color.ToColor();
    shown.a = 0.35f + 0.08f * static_cast<float>(rarity);
    color = shown;
}

} // namespace vettle

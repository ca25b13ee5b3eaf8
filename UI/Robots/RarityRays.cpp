#include "UI/Robots/RarityRays.h"

#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void RarityRays::Show(Rarity rarity) {
    Color shown = StaticData().colors->GetColorForRarity(rarity).ToColor();
    shown.a = 0.35f + 0.08f * static_cast<float>(rarity);
    color = shown;
}

} // namespace vettle

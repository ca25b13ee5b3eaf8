// Colours that the game's data gives to rarities.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

inline Color RarityColorOf(Rarity rarity) {
    const auto* const look = StaticData().rarities->Find(rarity);
    return look ? look->rarityBaseColor.ToColor() : Color{};
}

inline Color ModuleCardColorOf(Rarity rarity) {
    constexpr Color kUnknown{0.5f, 0.5f, 0.5f, 1};
    const auto* const look = StaticData().rarities->Find(rarity);
    return look ? look->moduleCardColor.ToColor() : kUnknown;
}

class UIRarityColorText : public Label {
public:
    void UpdateColor(Rarity rarity) { color = StaticData().colors->GetColorForRarity(rarity).ToColor(); }
};

} // namespace vettle

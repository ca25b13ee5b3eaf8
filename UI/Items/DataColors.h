// What has the colour that designers gave its kind.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

class UIRarityColorText : public Label {
public:
    void UpdateColor(Rarity rarity) {
        if (const auto* const entry = FindFirst(StaticData().colors->rarityColors, &RarityColor::rarity, rarity))
            color = entry->color.ToColor();
    }
};

class UISkillTypeColor : public Image {
public:
    void UpdateColor(SkillType type) { // no type leaves it as it is
        if (type != SkillType::None) color = StaticData().colors->GetColorForSkillType(type).ToColor();
    }
};

} // namespace vettle

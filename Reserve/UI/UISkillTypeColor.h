#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

class UISkillTypeColor : public Image {
public:
    void UpdateColor(SkillType type) { // `None` does not change the colour
        if (type != SkillType::None) color = StaticData().colors->GetColorForSkillType(type).ToColor();
    }
};

} // namespace vettle

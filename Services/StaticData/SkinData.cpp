#include "Services/StaticData/SkinData.h"

#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Records/DescribeByName.h"

namespace vettle {

void SkinsData::Equip(RobotFigure& figure, RobotModule module, const Text& skin) const {
    const SkinData* const data = FindFirst(skins, &SkinData::skinName, skin);
    figure.SetSkin(module, skin.View(), data ? data->material.Make() : nullptr);
}

VETTLE_DESCRIBE(SkinData, skinName, material);
VETTLE_DESCRIBE(SkinsData, skins);

} // namespace vettle

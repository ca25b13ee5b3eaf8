#include "Services/StaticData/StaticData.h"

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Records/DescribeByName.h"

namespace vettle {

Color ColorId::ToColor() const { return IsNull() ? Color() : Stage::Current().look.GetColor(View()); }

std::shared_ptr<Material> MaterialData::Make() const {
    auto material = std::make_shared<Material>();
    material->Set("_Color", color.ToColor());
    material->Set("_Fade", fade);
    material->Set("_Grayscale", grayscale);
    return material;
}

VETTLE_DESCRIBE(DataVector, x, y, z);
VETTLE_DESCRIBE(MaterialData, color, fade, grayscale);
VETTLE_DESCRIBE(Edges, left, right, top, bottom);
VETTLE_DESCRIBE(AudioContainer, audioMixerGroup, name, volume, delay);
VETTLE_DESCRIBE(CurrencyData, type, amount);

} // namespace vettle

#include "Architecture/StaticData/StaticData.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Records/DescribeByName.h"

namespace vettle {

Color ColorId::ToColor() const { return IsNull() ? Color() : Stage::Current().look.GetColor(View()); }

VETTLE_DESCRIBE(DataVector, x, y, z);
VETTLE_DESCRIBE(AudioContainer, audioMixerGroup, name, volume, delay);
VETTLE_DESCRIBE(CurrencyData, type, amount);

} // namespace vettle

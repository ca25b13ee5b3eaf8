#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/TaskDescriptions.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/SkinData.h"

namespace vettle {

// Static data that any screen can use, such as `StaticData().colors->attackColor`.
class CommonStaticData : public ResourceProvider<> {
public:
    Resource<ColorStaticData> colors{this};
    Resource<RaritiesStaticData> rarities{this};
    Resource<ElementsStaticData> elements{this};
    Resource<CharacteristicsStaticData> characteristics{this};
    Resource<EnergySpritesStaticData> energySprites{this};
    Resource<MaterialsStaticData> materials{this};
    Resource<SkinsData> skins{this};
    Resource<TasksAndModifiersStaticData> tasksAndModifiers{this};
    Resource<SocialLoginStaticData> socialLogin{this};
};

const CommonStaticData& StaticData(); // throws before the game has loaded it

} // namespace vettle

// Under which keys the names of the game's things are found.
#pragma once

#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

struct TowerId;

LocalizationKey GetRarityLocalizedKey(Rarity rarity); // as a title
LocalizationKey GetRarityNameKey(Rarity rarity);      // within a text
LocalizationKey GetMapDifficultyLocalizedKey(LevelDifficulty difficulty);
LocalizationKey GetModuleTypeLocalizedKey(ModuleType type);
LocalizationKey GetTowerNameLocalizedKey(const TowerId& tower); // none for no tower
LocalizationKey GetLocalizedKeyByElementType(ElementType element);

} // namespace vettle

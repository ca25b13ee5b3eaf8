// The text keys for the names of rarities, difficulties, modules, towers and elements.
#pragma once

#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

struct TowerId;

LocalizationKey GetRarityLocalizedKey(Rarity rarity); // for a title
LocalizationKey GetRarityNameKey(Rarity rarity);      // for use within a text
LocalizationKey GetMapDifficultyLocalizedKey(LevelDifficulty difficulty);
LocalizationKey GetModuleTypeLocalizedKey(ModuleType type);
LocalizationKey GetTowerNameLocalizedKey(const TowerId& tower); // an empty id returns an empty key
LocalizationKey GetLocalizedKeyByElementType(ElementType element);

} // namespace vettle

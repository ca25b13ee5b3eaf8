// Modules that are shown together.
#pragma once

#include "UI/Rewards/ItemViewModel.h"

namespace vettle {

class ModuleCardItemView;

// What makes one robot, from the skeleton to the legs. The robot moves like the animation, if there is one.
ModuleSetItem MakeModuleSet(std::vector<ModuleTemplateId> modules, Rarity rarity, std::string animation = {});

// The modules for which a class is known, one on each card. What has no card is not shown, and what has no module stays
// as it is. Throws for a class without any.
void ShowClassPreview(const std::vector<ModuleCardItemView*>& cards, int moduleClass);

} // namespace vettle

// Groups of modules that are shown together.
#pragma once

#include "UI/Rewards/ItemViewModel.h"

namespace vettle {

class ModuleCardItemView;

// The modules of one robot, sorted from the skeleton to the legs. The robot plays the animation, if there is one.
ModuleSetItem MakeModuleSet(std::vector<ModuleTemplateId> modules, Rarity rarity, std::string animation = {});

// Shows the preview modules of a class, one on each card. Modules without a card are left out, and cards without a
// module stay unchanged. Throws if the class has no preview modules.
void ShowClassPreview(const std::vector<ModuleCardItemView*>& cards, int moduleClass);

} // namespace vettle

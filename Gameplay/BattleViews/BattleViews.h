// Connects a battle to the scene that shows it.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

// Builds a battle scene with this battleground in the active scene. If the scene is destroyed, the presentation
// continues without a view.
std::shared_ptr<BattlePresentation> CreateBattleViews(const TemplateId& environment);

} // namespace vettle

// Shows a fight on the scene: `CreateBattleViews` gives the battle its presentation.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

// In the active scene, with the place where it is fought. When the scene has gone, it answers like a fight without a
// view.
std::shared_ptr<BattlePresentation> CreateBattleViews(const TemplateId& environment);

} // namespace vettle

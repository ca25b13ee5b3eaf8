#pragma once

#include "Gameplay/BattleViews/EnemyFigure.h"

namespace vettle {

// The boss of a live event as he stands there before the fight, behind what the event's window tells.
class BossFightNpcPreview : public EnemyFigure {
public:
    void Initialize(const UnitLevelData& boss);
    void UpdateSorting(); // just behind the window that is on top now
};

} // namespace vettle

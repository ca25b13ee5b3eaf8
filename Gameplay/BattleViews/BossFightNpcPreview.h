#pragma once

#include "Gameplay/BattleViews/EnemyFigure.h"

namespace vettle {

// The boss of a live event, shown before the fight behind the event's window.
class BossFightNpcPreview : public EnemyFigure {
public:
    void Initialize(const UnitLevelData& boss);
    void UpdateSorting(); // directly behind the top window
};

} // namespace vettle

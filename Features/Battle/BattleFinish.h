#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// What the mode shows of it. It outlives the window that asked for it.
Task<> ShowBattleResultAsync(BattleEnd end);
void ShowBattleResult(const EventType::OnVictory& victory);
void ShowBattleResult(const EventType::OnDefeat& defeat);

} // namespace vettle

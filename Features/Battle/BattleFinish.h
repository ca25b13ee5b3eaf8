#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// What the mode shows of it, after a last look at who has fallen. It outlives the window that asked for it.
Task<> ShowBattleResultAsync(BattleEnd end, Duration lastLook = {});
void ShowBattleResult(const EventType::OnVictory& victory, Duration lastLook = {});
void ShowBattleResult(const EventType::OnDefeat& defeat, Duration lastLook = {});

} // namespace vettle

#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// Lets the battle's mode show the result after `resultDelay`, the game time for a last look at the defeated robots. The
// task continues when the caller's window closes.
Task<> ShowBattleResultAsync(BattleEnd end, Duration resultDelay = {});
void ShowBattleResult(const EventType::OnVictory& victory, Duration resultDelay = {});
void ShowBattleResult(const EventType::OnDefeat& defeat, Duration resultDelay = {});

} // namespace vettle

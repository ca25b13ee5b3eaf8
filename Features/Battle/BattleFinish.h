#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// Lets the battle's mode show the result after `lastLook`, the time for a last look at the defeated robots. The task
// continues when the caller's window closes.
Task<> ShowBattleResultAsync(BattleEnd end, Duration lastLook = {});
void ShowBattleResult(const EventType::OnVictory& victory, Duration lastLook = {});
void ShowBattleResult(const EventType::OnDefeat& defeat, Duration lastLook = {});

} // namespace vettle

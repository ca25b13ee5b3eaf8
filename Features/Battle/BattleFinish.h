#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/Events/EventType.h"

namespace vettle {

struct BattleEnd {
    bool isVictory = false;
    int progress = 0; // stars of a victory
    BattleRewards rewards;
};

// What the mode's heroes say about it first, then the mode's result. It outlives the window that asked for it.
Task<> ShowBattleResultAsync(BattleEnd end);
void ShowBattleResult(const EventType::OnVictory& victory);
void ShowBattleResult(const EventType::OnDefeat& defeat);

} // namespace vettle

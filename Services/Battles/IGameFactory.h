#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct BattleMode;
struct LevelContainer;

struct IGameFactory : Service {
    // Puts a battle of that mode on the scene. False when its content is missing.
    virtual bool CreateBattle(BattleMode& mode, LevelContainer level) = 0;
    virtual void LeaveBattle() = 0; // which ends silently, if there is one
};

} // namespace vettle

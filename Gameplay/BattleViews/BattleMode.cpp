#include "Gameplay/BattleViews/BattleMode.h"

#include "Gameplay/BattleViews/BattleSounds.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"

namespace vettle {

std::set<Text> BattleMode::GetEnemySounds(const LevelContainer& level) { return GetSoundsOf(level); }

bool BattleMode::SetUp(Battle& battle) {
    battle.enemy->SpawnWave();
    battle.ShowWave();
    return true;
}

BattleMode* BattleModes::Find(LevelModes mode) const {
    const auto found = _modes.find(mode);
    return found == _modes.end() ? nullptr : found->second.get();
}
BattleMode* BattleModes::Current() const { return Find(Services().map.GetCurrentLevelMode()); }

} // namespace vettle

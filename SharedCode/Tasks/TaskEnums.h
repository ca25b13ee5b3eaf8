#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(FeaturesWithLevels, TrophyRoad = 0, SeasonPass, BossFight);
VETTLE_ENUM(FeaturesWithTasks, SeasonPass = 0);
VETTLE_ENUM(GameMode, Any = 0, Saga, Tournament, TowerGeneral, TowerRock, TowerPaper, TowerScissor, BossFight);
VETTLE_ENUM(BattleCount, Any = 0, InOneBattle);
VETTLE_ENUM(EnemyType, Any = 0, Boss, Robot);
VETTLE_NAMED_ENUM(TaskModuleType, "ModuleType", Any = 0, Skeleton, Torso, Head, Legs, LeftHand, RightHand);
VETTLE_ENUM(TasksEffectType, Burning = 0, Toxic, Discharge);
VETTLE_ENUM(TasksElementType, Fire = 0, Water, Earth);
VETTLE_ENUM(ModuleRarity, Any = 0, Common, Uncommon, Rare, Epic, Legendary);
VETTLE_ENUM(ChestType, Any = 0, Standalone, AnyTLEChest);
VETTLE_ENUM(CurrenciesSupportedByTasks, Vuvo = 0, Vettle, Didivar);
VETTLE_ENUM(RobotsCount, Any = 0, One, Two, Three);

} // namespace vettle

// What the configuration and a player's progress say about the towers: pure questions. A room has an index, counted
// from 0, and a number, which its row has and the player reads.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

std::vector<const TowerConfig*> GetTowers(const SharedGameConfig& config); // in the order of their ids
// How its places are named. Another tower with the same source of rooms looks the same.
std::string GetTowerLook(const SharedGameConfig& config, const TowerId& tower);
int GetTowerRoomCount(const SharedGameConfig& config, const TowerId& tower);
// Null where there is none.
const ITowerRoomConfig* FindTowerRoom(const SharedGameConfig& config, const TowerId& tower, int roomIndex);
int GetTowerRoomNumber(const SharedGameConfig& config, const TowerId& tower, int roomIndex);
const MetaResourcePrice* FindChallengePrice(const SharedGameConfig& config, const TowerId& tower); // null: it is free

struct TowerAvailability {
    bool isUnlocked = false;
    // What opens it, both if it needs both. 0 and null: it doesn't need that.
    int unlockTrophyRoadLevel = 0;
    TowerId unlockTowerId;
    int unlockTowerRoomNumber = 0;
};
TowerAvailability GetTowerAvailability(const PlayerModel& player, const TowerId& tower);

int GetCurrentTowerRoom(const PlayerModel& player, const TowerId& tower); // that he has to win next, or the last one
bool IsTowerCompleted(const PlayerModel& player, const TowerId& tower);

VETTLE_ENUM(TowerRoomState, None = 0, Available, Locked, Completed, AllCompleted);
TowerRoomState GetTowerRoomState(const PlayerModel& player, const TowerId& tower, int roomIndex);
bool IsTowerRoomRewardClaimed(const PlayerModel& player, const TowerId& tower, int roomIndex);

// Who of a wave is seen before the fight, and how they stand: a boss alone, else a large one and the first small one,
// else up to three small ones.
VETTLE_ENUM(TowerPreviewPreset, SoloGeneral = 0, TwoGeneral, ThreeGeneral, SoloLarge, GeneralLarge, SoloBoss);
struct TowerPreview {
    std::vector<const TowerEnemy*> enemies; // none: there is nobody to be seen
    TowerPreviewPreset preset{};
};
TowerPreview SelectTowerPreview(const SharedGameConfig& config, const TowerWave& wave);
const NPCCharacteristics* FindNpc(const SharedGameConfig& config, const TowerEnemy& enemy); // null if it is unknown

} // namespace vettle

// Queries about the towers, answered from the configuration and the player's progress. They change nothing. A room has
// an index, counted from 0, and a number, which the configuration contains and the player sees.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

std::vector<const TowerConfig*> GetTowers(const SharedGameConfig& config); // sorted by id
// Returns the common part of the names of the tower's sceneries. Towers with the same source of rooms look the same.
std::string GetTowerLook(const SharedGameConfig& config, const TowerId& tower);
int GetTowerRoomCount(const SharedGameConfig& config, const TowerId& tower);
// Null: there is no such room.
const ITowerRoomConfig* FindTowerRoom(const SharedGameConfig& config, const TowerId& tower, int roomIndex);
int GetTowerRoomNumber(const SharedGameConfig& config, const TowerId& tower, int roomIndex);
// Null: the challenge is free.
const MetaResourcePrice* FindChallengePrice(const SharedGameConfig& config, const TowerId& tower);

struct TowerAvailability {
    bool isUnlocked = false;
    // The requirements. 0 or null: there is no such requirement.
    int unlockTrophyRoadLevel = 0;
    TowerId unlockTowerId;
    int unlockTowerRoomNumber = 0;
};
TowerAvailability GetTowerAvailability(const PlayerModel& player, const TowerId& tower);

// The index of the next room to win, or of the last room.
int GetCurrentTowerRoom(const PlayerModel& player, const TowerId& tower);
bool IsTowerCompleted(const PlayerModel& player, const TowerId& tower);

VETTLE_ENUM(TowerRoomState, None = 0, Available, Locked, Completed, AllCompleted);
TowerRoomState GetTowerRoomState(const PlayerModel& player, const TowerId& tower, int roomIndex);
bool IsTowerRoomRewardClaimed(const PlayerModel& player, const TowerId& tower, int roomIndex);

// The enemies of a wave that are shown before the battle, and their arrangement: a boss alone; otherwise a large enemy
// with the first small one; otherwise up to three small ones.
VETTLE_ENUM(TowerPreviewPreset, SoloGeneral = 0, TwoGeneral, ThreeGeneral, SoloLarge, GeneralLarge, SoloBoss);
struct TowerPreview {
    std::vector<const TowerEnemy*> enemies; // empty: the wave has no known enemies
    TowerPreviewPreset preset{};
};
TowerPreview SelectTowerPreview(const SharedGameConfig& config, const TowerWave& wave);
// Null: the enemy is unknown.
const NPCCharacteristics* FindNpc(const SharedGameConfig& config, const TowerEnemy& enemy);

} // namespace vettle

// Puts measured powers and levels into the texts of Content's files. All other values stay as the designer has written
// them.
#pragma once

namespace vettle {

struct FightNumbers {
    int power = 0;
    std::vector<int> enemyLevels; // wave by wave
};
using FightNumbersByKey = std::map<std::string, FightNumbers>;

// Both throw if the file does not have exactly these fights and enemies.
std::string ReplaceInLevels(std::string json, const FightNumbersByKey& fights); // by path: "Junkyard_1/hardLevelData"
std::string ReplaceInTowerRooms(const std::string& csv, const FightNumbersByKey& fights); // by `RoomId`

} // namespace vettle

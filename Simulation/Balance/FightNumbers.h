// Writes measured powers and levels into the texts of content files. All other values keep their formatting.
#pragma once

namespace vettle {

struct FightNumbers {
    int power = 0;
    std::vector<int> enemyLevels; // in the order of the waves
};
using FightNumbersByKey = std::map<std::string, FightNumbers>;

// Both throw if a fight is missing from the file or has another number of enemies.
// keys are paths: "Junkyard_1/hardLevelData"
std::string ReplaceInLevels(std::string json, const FightNumbersByKey& fights);
std::string ReplaceInTowerRooms(const std::string& csv, const FightNumbersByKey& fights); // keys are values of `RoomId`

} // namespace vettle

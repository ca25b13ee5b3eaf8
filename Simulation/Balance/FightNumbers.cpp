#include "Simulation/Balance/FightNumbers.h"

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

[[noreturn]] void FailFight(const std::string& key) {
    throw std::runtime_error(Format("the file has another number of enemies or no power in the fight {0}", key));
}

// Replaces the number in a text like "junk_guard, 17, Water".
void ReplaceLevel(std::string& enemy, int level) {
    const std::size_t start = enemy.find_first_of("0123456789", enemy.find(','));
    const std::size_t end = enemy.find_first_not_of("0123456789", start);
    enemy.replace(start, end - start, std::to_string(level));
}

} // namespace

std::string ReplaceInLevels(std::string json, const FightNumbersByKey& fights) {
    // sorted from the end of the file to its start, so that offsets stay valid
    std::vector<std::pair<const JsonPlace*, int>> changes;
    const std::vector<JsonPlace> places = ReadJsonPlaces(json);
    for (const auto& [key, numbers] : fights) {
        std::size_t enemies = 0;
        bool hasPower = false;
        for (const JsonPlace& place : places) {
            if (place.path == key + "/power") {
                changes.emplace_back(&place, numbers.power);
                hasPower = true;
            } else if (place.name == "level" && place.path.starts_with(key + "/waves/")) {
                if (enemies < numbers.enemyLevels.size()) changes.emplace_back(&place, numbers.enemyLevels[enemies]);
                ++enemies;
            }
        }
        if (!hasPower || enemies != numbers.enemyLevels.size()) FailFight(key);
    }
    std::ranges::sort(changes, std::greater(), [](const auto& change) { return change.first->end; });
    for (const auto& [place, number] : changes)
        json.replace(place->end - place->text.size(), place->text.size(), std::to_string(number));
    return json;
}

std::string ReplaceInTowerRooms(const std::string& csv, const FightNumbersByKey& fights) {
    SpreadsheetTable table = ParseCsv(csv, "", "");
    const auto columnOf = [&](std::string_view name) {
        return std::ranges::find(table.columns.cells, name) - table.columns.cells.begin();
    };
    const auto roomColumn = columnOf("RoomId"), powerColumn = columnOf("Power");
    std::map<std::string, std::size_t> written; // number of enemies by room
    std::string room;
    for (SpreadsheetTable::Row& row : table.rows) {
        row.cells.resize(table.columns.cells.size());
        const bool isFirstWave = !row.cells.at(roomColumn).empty();
        if (isFirstWave) room = row.cells[roomColumn];
        const auto fight = fights.find(room);
        if (fight == fights.end()) continue;
        if (isFirstWave) row.cells.at(powerColumn) = std::to_string(fight->second.power);
        std::size_t& enemies = written[room];
        for (std::size_t column = 0; column < row.cells.size(); ++column) {
            if (!table.columns.cells[column].starts_with("Waves[].Enemies") || row.cells[column].empty()) continue;
            if (enemies == fight->second.enemyLevels.size()) FailFight(room);
            ReplaceLevel(row.cells[column], fight->second.enemyLevels[enemies++]);
        }
    }
    for (const auto& [key, numbers] : fights)
        if (!written.contains(key) || written[key] != numbers.enemyLevels.size()) FailFight(key);
    return ToCsv(table);
}

} // namespace vettle

#pragma once

namespace vettle {

struct JsonPlace;
struct SpreadsheetTable;

// What is unlike all its neighbours, and may be meant so: a number that is many times theirs, or goes the other way, a
// word that all others say differently. Most likely a finger slipped.
std::vector<std::string> FindOddValues(const SpreadsheetTable& table);
std::vector<std::string> FindOddValues(const std::string& file, const std::vector<JsonPlace>& places);
std::vector<std::string> FindFarNumbers(const std::string& file, const std::vector<JsonPlace>& places);

struct Said {
    std::string text;
    int line;
};
std::optional<Said> FindDissenter(const std::vector<Said>& all, std::size_t fewest = 10); // all say the same but one

} // namespace vettle

#pragma once

namespace vettle {

struct JsonPlace;
struct SpreadsheetTable;

// What is unlike all its neighbours, and may be meant so: a cell or member that only one of them lacks, a number that
// is many times theirs. Most likely a finger slipped.
std::vector<std::string> FindOddities(const SpreadsheetTable& table);
std::vector<std::string> FindOddities(const std::string& file, const std::vector<JsonPlace>& places);
std::vector<std::string> FindFarNumbers(const std::string& file, const std::vector<JsonPlace>& places);

} // namespace vettle

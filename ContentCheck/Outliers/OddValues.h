#pragma once

namespace vettle {

struct JsonPlace;
struct SpreadsheetTable;

// Finds values unlike all others of their kind, which are probably typing errors but may be intended: a number many
// times larger, a step in the wrong direction, a different word.
std::vector<std::string> FindOddValues(const SpreadsheetTable& table);
std::vector<std::string> FindOddValues(const std::string& file, const std::vector<JsonPlace>& places);
std::vector<std::string> FindUpperOutliers(const std::string& file, const std::vector<JsonPlace>& places);

struct TextAtLine {
    std::string text;
    int line;
};
// returns the only one that differs
std::optional<TextAtLine> FindDifferentValue(const std::vector<TextAtLine>& all, std::size_t minCount = 10);

} // namespace vettle

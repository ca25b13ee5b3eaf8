/*
 * Turns the tab-separated type list into `ListedType` entries in the order of its lines. The text
 * is split into lines, each line into cells, and the base and hook cells again at commas.
 */
#include "Platform/Records/TypeList.h"

namespace vettle {

namespace {
// Ignores separators inside angle brackets.
std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    if (text.empty()) return parts;
    int depth = 0;
    std::size_t start = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        depth += (text[i] == '<') - (text[i] == '>');
        if (text[i] != separator || depth > 0) continue;
        parts.emplace_back(text.substr(start, i - start));
        start = i + 1;
    }
    // Runs once after the loop, so "a," gives "a" and an empty part.
    parts.emplace_back(text.substr(start));
    return parts;
}
} // namespace

std::vector<ListedType> ParseTypeList(std::string_view text) {
    const auto number = [](const std::string& cell) { return cell.empty() ? 0 : std::stoi(cell); };
    std::vector<ListedType> types;
    for (const std::string& line : Split(text, '\n')) {
        const std::vector<std::string> cells = Split(line, '\t');
        // Blank lines split into no cells and are skipped here, as is the heading line.
        if (cells.size() != 9 || cells[0] == "slot") continue;
        types.push_back({cells[0].empty() ? -1 : number(cells[0]), cells[1], number(cells[2]), number(cells[3]),
                         Split(cells[4], ','), cells[5] != "1", cells[6] == "1", cells[7] == "1",
                         Split(cells[8], ',')});
    }
    return types;
}

} // namespace vettle

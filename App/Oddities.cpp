#include "App/Oddities.h"

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr std::size_t kFewestNeighbours = 8;
constexpr double kFarMore = 30; // times the next one

// Lines that may have a cell there: "Stages[].Points" begins where anything of a stage stands.
std::string ListOf(const std::string& column) {
    const std::size_t end = column.rfind("[]");
    return end == column.npos ? "" : column.substr(0, end);
}

double LargestNumberIn(std::string_view cell) {
    double largest = 0;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        if (!IsDigit(cell[i])) continue;
        const bool isOfWord = i > 0 && cell[i - 1] != ' ' && cell[i - 1] != ',' && cell[i - 1] != '-';
        std::size_t end = i;
        while (end < cell.size() && (IsDigit(cell[end]) || cell[end] == '.')) ++end;
        if (!isOfWord) largest = std::max(largest, std::strtod(std::string(cell.substr(i, end - i)).c_str(), nullptr));
        i = end;
    }
    return largest;
}

void CheckColumn(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const std::vector<std::string>& names = table.columns.cells;
    const std::string list = ListOf(names[column]);
    std::vector<int> empty;
    std::vector<std::pair<double, int>> numbers;
    for (const SpreadsheetTable::Row& row : table.rows) {
        bool isThere = false;
        for (std::size_t other = 0; other < names.size(); ++other)
            isThere |= !row.Cell(other).empty() && ListOf(names[other]) == list;
        if (!isThere) continue;
        if (row.Cell(column).empty())
            empty.push_back(row.line);
        else
            numbers.emplace_back(LargestNumberIn(row.Cell(column)), row.line);
    }
    if (numbers.size() < kFewestNeighbours) return;
    const auto report = [&](int line, const std::string& what) {
        found.push_back(Format("{0}:{1}, {2}: {3}", table.file, line, names[column], what));
    };
    if (empty.size() == 1) report(empty[0], "the cell is empty, and all others in its column have something");
    std::ranges::sort(numbers, std::greater());
    if (numbers[0].first > kFarMore * std::max(numbers[1].first, 1.0))
        report(numbers[0].second, Format("{0} is far more than any other row has", numbers[0].first));
}

} // namespace

std::vector<std::string> FindOddities(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    const bool hasNames = table.columns.Cell(0) == "Name" && table.columns.Cell(1) == "Value";
    for (std::size_t column = 0; !hasNames && column < table.columns.cells.size(); ++column)
        CheckColumn(table, column, found);
    return found;
}

std::vector<std::string> FindOddities(const std::string& file, const std::vector<JsonPlace>& places) {
    struct Siblings {
        std::map<std::string, int> lines;                     // of the records
        std::map<std::string, std::set<std::string>> records; // that have a member
    };
    std::map<std::string, Siblings> all; // by what holds them
    std::map<std::string, int> lines;
    for (const JsonPlace& place : places) {
        lines.emplace(place.path, place.line);
        const std::size_t end = place.path.rfind('/');
        if (end == place.path.npos || IsDigit(place.path[end + 1])) continue;
        const std::string record = place.path.substr(0, end);
        if (!lines.contains(record)) continue; // a name with a slash in it
        const std::size_t start = record.rfind('/');
        Siblings& siblings = all[start == record.npos ? "" : record.substr(0, start)];
        siblings.lines.emplace(record, lines[record]);
        siblings.records[place.path.substr(end + 1)].insert(record);
    }
    std::vector<std::string> found;
    for (const auto& [holder, siblings] : all) {
        if (siblings.lines.size() < kFewestNeighbours) continue;
        for (const auto& [member, records] : siblings.records) {
            if (records.size() + 1 != siblings.lines.size()) continue;
            const auto lacks = [&](const auto& record) { return !records.contains(record.first); };
            const auto record = std::ranges::find_if(siblings.lines, lacks);
            found.push_back(Format("{0}:{1}, {2}: it has no {3}, and all others beside it have one", file,
                                   record->second, record->first, member));
        }
    }
    return found;
}

} // namespace vettle

#include "App/Oddities.h"

#include "App/NumberRules.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr std::size_t kFewestNeighbours = 8;

struct Number {
    double value;
    int line;
};

// Lines that may have a cell there: "Stages[].Points" begins where anything of a stage stands.
std::string ListOf(const std::string& column) {
    const std::size_t end = column.rfind("[]");
    return end == column.npos ? "" : column.substr(0, end);
}

// "14d" has one; "20 Currency/Vuvo" is an amount, which is compared with others of Vuvo.
double LargestNumberIn(std::string_view cell) {
    double largest = 0;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        if (!IsDigit(cell[i])) continue;
        const bool isOfWord = i > 0 && cell[i - 1] != ' ' && cell[i - 1] != ',' && cell[i - 1] != '-';
        std::size_t end = i;
        while (end < cell.size() && (IsDigit(cell[end]) || cell[end] == '.')) ++end;
        const bool isAmount = end + 1 < cell.size() && cell[end] == ' ' && !IsDigit(cell[end + 1]);
        if (!isOfWord && !isAmount)
            largest = std::max(largest, std::strtod(std::string(cell.substr(i, end - i)).c_str(), nullptr));
        i = end;
    }
    return largest;
}

std::optional<Number> FarMoreThanOthers(std::vector<Number> numbers, std::size_t fewest = 3) {
    if (numbers.size() < fewest) return std::nullopt;
    std::ranges::partial_sort(numbers, numbers.begin() + 2, std::greater(), &Number::value);
    return IsFarMore(numbers[0].value, numbers[1].value) ? std::optional(numbers[0]) : std::nullopt;
}

// A row may have several, and the first one begins at 0.
void CheckZeros(const SpreadsheetTable& table, std::vector<std::string>& found) {
    std::map<int, std::vector<std::string>> columns; // where a line has the only 0, by line
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        std::vector<int> lines, zeros;
        for (const SpreadsheetTable::Row& row : table.rows) {
            if (!row.Cell(column).empty()) lines.push_back(row.line);
            if (row.Cell(column) == "0") zeros.push_back(row.line);
        }
        if (lines.size() >= kFewestNeighbours && zeros.size() == 1 && zeros[0] != lines[0])
            columns[zeros[0]].push_back(table.columns.cells[column]);
    }
    for (const auto& [line, names] : columns)
        if (names.size() == 1)
            found.push_back(
                Format("{0}:{1}, {2}: it is 0, and nothing else in its column is", table.file, line, names[0]));
}

// Where several lines repeat the one above, they are meant so.
void CheckRepeated(const SpreadsheetTable& table, std::vector<std::string>& found) {
    std::vector<int> lines;
    for (std::size_t i = 1; i < table.rows.size(); ++i)
        if (table.rows[i].cells == table.rows[i - 1].cells) lines.push_back(table.rows[i].line);
    if (lines.size() == 1) found.push_back(Format("{0}:{1}: the line above says the same", table.file, lines[0]));
}

void CheckColumn(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const std::vector<std::string>& names = table.columns.cells;
    const std::string list = ListOf(names[column]);
    std::vector<int> empty;
    std::vector<Number> numbers;
    for (const SpreadsheetTable::Row& row : table.rows) {
        bool isThere = false;
        for (std::size_t other = 0; other < names.size(); ++other)
            isThere |= !row.Cell(other).empty() && ListOf(names[other]) == list;
        if (!isThere) continue;
        if (row.Cell(column).empty())
            empty.push_back(row.line);
        else
            numbers.push_back({LargestNumberIn(row.Cell(column)), row.line});
    }
    const auto report = [&](int line, const std::string& what) {
        found.push_back(Format("{0}:{1}, {2}: {3}", table.file, line, names[column], what));
    };
    if (numbers.size() < kFewestNeighbours && !table.rows.empty())
        std::erase(empty, table.rows.front().line); // may need no condition
    if (empty.size() == 1 && numbers.size() > 1)
        report(empty[0], "the cell is empty, and all others in its column have something");
    if (const auto number = FarMoreThanOthers(std::move(numbers), list.empty() ? 2 : 4))
        report(number->line, ToPlainText(number->value) + " is far more than any other row has");
}

std::vector<Number> NumbersIn(std::string_view cell, int line) { // none if there is anything else
    std::vector<Number> numbers;
    std::istringstream parts{std::string(cell)};
    for (std::string part; std::getline(parts, part, ',');) {
        char* end = nullptr;
        numbers.push_back({std::strtod(part.c_str(), &end), line});
        if (part.empty() || *end != 0) return {};
    }
    return numbers;
}

using NumberLists = std::map<std::string, std::vector<std::vector<Number>>>; // by their columns

// A list fills one cell, the columns "Ranks[0]", "Ranks[1]" and so on, or the rows of an item.
NumberLists ListsOfNumbers(const SpreadsheetTable& table) {
    NumberLists lists;
    for (const SpreadsheetTable::Row& row : table.rows)
        for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
            std::string name = table.columns.cells[column];
            std::vector<Number> numbers = NumbersIn(row.Cell(column), row.line);
            if (numbers.size() > 1) lists[name].push_back(std::move(numbers));
            if (numbers.size() != 1 || name.find('[') == name.npos) continue;
            const bool takesRows = name.find("[]") != name.npos;
            if (!takesRows) std::erase_if(name, IsDigit);
            auto& all = lists[name];
            if (all.empty() || (takesRows ? !row.Cell(0).empty() : all.back().front().line != row.line))
                all.emplace_back();
            all.back().push_back(numbers.front());
        }
    return lists;
}

bool IsOutOfLine(const std::vector<Number>& list, std::size_t i) {
    const std::size_t last = list.size() - 1;
    const double one = list[i == 0 ? 2 : i - 1].value, other = list[i == last ? last - 2 : i + 1].value;
    if (one * other <= 0) return false;
    const double value = one < 0 ? -list[i].value : list[i].value;
    const auto [lower, higher] = std::minmax({std::abs(one), std::abs(other)});
    return value <= 0 || value > kFarMore * higher || value * kFarMore < lower;
}

// Where several are unlike those beside them, they are meant so.
void CheckLists(const SpreadsheetTable& table, std::vector<std::string>& found) {
    for (const auto& [column, lists] : ListsOfNumbers(table)) {
        std::vector<Number> odd;
        for (const std::vector<Number>& list : lists)
            for (std::size_t i = 0; list.size() > 2 && i < list.size(); ++i)
                if (IsOutOfLine(list, i)) odd.push_back(list[i]);
        if (odd.size() == 1)
            found.push_back(Format("{0}:{1}, {2}: {3} is unlike the numbers beside it", table.file, odd[0].line, column,
                                   ToPlainText(odd[0].value)));
    }
}

// A member that one of several records lacks; of a few within a row, only if it lacks nothing else.
void CheckMembers(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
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
    for (const auto& [holder, siblings] : all) {
        if (siblings.lines.size() < 3) continue;
        std::map<std::string, std::vector<std::string>> missing; // by record
        for (const auto& [member, records] : siblings.records) {
            if (records.size() + 1 != siblings.lines.size()) continue;
            const auto lacks = [&](const auto& record) { return !records.contains(record.first); };
            missing[std::ranges::find_if(siblings.lines, lacks)->first].push_back(member);
        }
        for (const auto& [record, members] : missing)
            for (const std::string& member : members)
                if (members.size() == 1 || siblings.lines.size() >= kFewestNeighbours ||
                    record.find('/') == record.npos)
                    found.push_back(Format("{0}:{1}, {2}: it has no {3}, and all others beside it have one", file,
                                           siblings.lines.at(record), record, member));
    }
}

using NumbersByMember = std::map<std::string, std::vector<Number>>; // without their signs

NumbersByMember NumbersOf(const std::vector<JsonPlace>& places) {
    NumbersByMember all;
    for (const JsonPlace& place : places)
        if (const auto numbers = NumbersIn(place.text, place.line); !place.isText && numbers.size() == 1)
            all[place.name].push_back({std::abs(numbers.front().value), place.line});
    return all;
}

void CheckZeros(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    for (const auto& [member, numbers] : NumbersOf(places))
        if (numbers.size() >= kFewestNeighbours && std::ranges::count(numbers, 0, &Number::value) == 1)
            found.push_back(Format("{0}:{1}, {2}: it is 0, and no other is", file,
                                   std::ranges::find(numbers, 0, &Number::value)->line, member));
}

} // namespace

std::vector<std::string> FindOddities(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) CheckColumn(table, column, found);
    CheckLists(table, found);
    CheckZeros(table, found);
    CheckRepeated(table, found);
    return found;
}

std::vector<std::string> FindOddities(const std::string& file, const std::vector<JsonPlace>& places) {
    std::vector<std::string> found;
    CheckMembers(file, places, found);
    CheckZeros(file, places, found);
    std::ranges::move(FindFarNumbers(file, places), std::back_inserter(found));
    return found;
}

std::vector<std::string> FindFarNumbers(const std::string& file, const std::vector<JsonPlace>& places) {
    std::vector<std::string> found;
    for (const auto& [member, numbers] : NumbersOf(places))
        if (const auto number = FarMoreThanOthers(numbers))
            found.push_back(Format("{0}:{1}, {2}: {3} is far more than any other", file, number->line, member,
                                   ToPlainText(number->value)));
    return found;
}

} // namespace vettle

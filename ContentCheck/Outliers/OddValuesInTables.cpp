#include "ContentCheck/Outliers/ListColumns.h"
#include "ContentCheck/Outliers/NumberSeries.h"
#include "ContentCheck/Outliers/OddValues.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr std::size_t kFewestCells = 8;

// A row may have several, and the first one begins at 0.
void CheckZeros(const SpreadsheetTable& table, std::vector<std::string>& found) {
    std::map<int, std::vector<std::string>> columns; // where a line has the only 0, by line
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        std::vector<int> lines, zeros;
        for (const SpreadsheetTable::Row& row : table.rows) {
            if (!row.Cell(column).empty()) lines.push_back(row.line);
            if (row.Cell(column) == "0") zeros.push_back(row.line);
        }
        if (lines.size() >= kFewestCells && zeros.size() == 1 && zeros[0] != lines[0])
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

// Sorting puts the lines without a key behind all others, where they continue the last row.
void CheckSorted(const SpreadsheetTable& table, std::vector<std::string>& found) {
    const auto hasKey = [](const SpreadsheetTable::Row& row) { return !row.Cell(0).empty(); };
    const auto first = std::ranges::find_if_not(table.rows, hasKey);
    if (first - table.rows.begin() > 1 && first != table.rows.end() && std::none_of(first, table.rows.end(), hasKey))
        found.push_back(Format("{0}:{1}: all lines without a key continue {2}, and no other row has any. If the table "
                               "was sorted, they belong to other rows: undo that",
                               table.file, first->line, std::string(std::prev(first)->Cell(0))));
}

void CheckColumn(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const std::string& name = table.columns.cells[column];
    const bool hasOptions = table.columns.Cell(0) == "Name"; // among which a span is compared with none of the others
    NumberSeries numbers;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty() && !(hasOptions && NumbersIn(row.Cell(column), row.line).empty()))
            numbers.push_back({LargestNumberIn(row.Cell(column)), row.line});
    if (const auto number = FarMoreThanOthers(std::move(numbers), ListOf(name).empty() ? 2 : 4))
        found.push_back(Format("{0}:{1}, {2}: {3} is far more than any other row has", table.file, number->line, name,
                               ToPlainText(number->value)));
}

// Numbers that follow each other in one cell, in the columns "Ranks[0]", "Ranks[1]" and so on, in the rows of an item,
// or under names like "Bonus_2" and "Bonus_4".
class NumberLists {
public:
    explicit NumberLists(const SpreadsheetTable& table) : _table(table) {
        for (const SpreadsheetTable::Row& row : table.rows)
            for (std::size_t column = 0; column < table.columns.cells.size(); ++column) Add(row, column);
    }

    std::map<std::string, std::vector<NumberSeries>> all; // by their columns

private:
    void Add(const SpreadsheetTable::Row& row, std::size_t column) {
        const std::string& name = _table.columns.cells[column];
        const NumberSeries numbers = NumbersIn(row.Cell(column), row.line);
        if (numbers.empty()) return;
        if (numbers.size() > 1) return all[name].push_back(numbers);
        if (_table.columns.Cell(0) == "Name") return AddTo(WithoutDigits(std::string(row.Cell(0))), numbers[0], false);
        if (name.find("[]") != name.npos) return AddTo(name, numbers[0], BeginsList(_table, row, ListOf(name)));
        if (name.find('[') != name.npos) {
            auto& lists = all[WithoutDigits(name)];
            AddTo(WithoutDigits(name), numbers[0], !lists.empty() && lists.back().front().line != row.line);
        }
    }
    void AddTo(const std::string& name, const Number& number, bool isNew) {
        auto& lists = all[name];
        if (lists.empty() || isNew) lists.emplace_back();
        lists.back().push_back(number);
    }
    static std::string WithoutDigits(std::string name) {
        std::erase_if(name, IsDigit);
        return name;
    }

    const SpreadsheetTable& _table;
};

std::string OutOfStep(const SpreadsheetTable& table, const std::string& column, const Number& number) {
    return Format("{0}:{1}, {2}: {3} or the number before it is out of step with all others", table.file, number.line,
                  column, ToPlainText(number.value));
}

// "Level", "Experience", "Power": from row to row.
void CheckRows(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    NumberSeries numbers;
    for (const SpreadsheetTable::Row& row : table.rows) {
        const NumberSeries own = NumbersIn(row.Cell(column), row.line);
        if (own.size() == 1) numbers.push_back(own[0]);
    }
    const std::string& name = table.columns.cells[column];
    const bool hasEqual = std::ranges::adjacent_find(numbers, {}, &Number::value) != numbers.end();
    if (const auto step = FindWrongStep({numbers}); step && !hasEqual)
        found.push_back(OutOfStep(table, name, *step));
    else if (const auto strange = FindStranger(numbers))
        found.push_back(UnlikeNeighbours(table.file, strange->line, name, strange->value));
}

// Where several are unlike those beside them, they are meant so.
void CheckLists(const SpreadsheetTable& table, std::vector<std::string>& found) {
    for (const auto& [column, lists] : NumberLists(table).all) {
        NumberSeries odd;
        for (const NumberSeries& list : lists)
            for (std::size_t i = 0; list.size() > 2 && i < list.size(); ++i)
                if (IsOutOfLine(list, i)) odd.push_back(list[i]);
        if (odd.size() == 1)
            found.push_back(UnlikeNeighbours(table.file, odd[0].line, column, odd[0].value));
        else if (const auto step = FindWrongStep(lists))
            found.push_back(OutOfStep(table, column, *step));
    }
}

void CheckDissent(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    if (table.columns.cells[column].ends_with("Priority"))
        return; // an order: one that follows the others is no dissenter
    std::vector<Said> all;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) all.push_back({std::string(row.Cell(column)), row.line});
    if (const auto other = FindDissenter(all))
        found.push_back(Format("{0}:{1}, {2}: {3}, and all others say the same", table.file, other->line,
                               table.columns.cells[column], other->text));
}

// A column in which no other word stands twice.
void CheckTwice(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const auto isWord = [](std::string_view cell) {
        return std::ranges::all_of(cell, [](char c) { return c == '_' || ('a' <= ToLower(c) && ToLower(c) <= 'z'); });
    };
    if (std::ranges::any_of(table.rows, [&](const auto& row) { return !isWord(row.Cell(column)); })) return;
    std::map<std::string_view, std::vector<int>> lines;
    std::size_t cells = 0;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) lines[row.Cell(column)].push_back(row.line), ++cells;
    if (cells < kFewestCells || lines.size() + 1 != cells) return;
    const auto twice = std::ranges::find_if(lines, [](const auto& word) { return word.second.size() > 1; });
    found.push_back(Format("{0}:{1}, {2}: {3} stands in line {4}, too, and nothing else stands twice", table.file,
                           twice->second[1], table.columns.cells[column], std::string(twice->first), twice->second[0]));
}

} // namespace

std::vector<std::string> FindOddValues(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        CheckColumn(table, column, found);
        CheckTwice(table, column, found);
        CheckDissent(table, column, found);
        const std::string& name = table.columns.cells[column];
        if (name.find('[') == name.npos && !name.ends_with("Id")) CheckRows(table, column, found);
    }
    CheckSorted(table, found);
    CheckLists(table, found);
    CheckZeros(table, found);
    CheckRepeated(table, found);
    return found;
}

} // namespace vettle

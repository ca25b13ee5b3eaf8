#include "ContentCheck/Outliers/ListColumns.h"
#include "ContentCheck/Outliers/NumberSeries.h"
#include "ContentCheck/Outliers/OddValues.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr std::size_t kMinCells = 8;

// Finds the only 0 in a column. Ignores a 0 in the first row, where a series may begin, and rows with several such
// zeros.
void CheckZeros(const SpreadsheetTable& table, std::vector<std::string>& found) {
    std::map<int, std::vector<std::string>> columns; // names of columns, by the line of their only 0
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        std::vector<int> lines, zeros;
        for (const SpreadsheetTable::Row& row : table.rows) {
            if (!row.Cell(column).empty()) lines.push_back(row.line);
            if (row.Cell(column) == "0") zeros.push_back(row.line);
        }
        if (lines.size() >= kMinCells && zeros.size() == 1 && zeros[0] != lines[0])
            columns[zeros[0]].push_back(table.columns.cells[column]);
    }
    for (const auto& [line, names] : columns)
        if (names.size() == 1)
            found.push_back(Format("{0}:{1}, {2}: this is the only 0 in the column", table.file, line, names[0]));
}

// Ignores tables where several lines repeat the line above: this is intended.
void CheckDuplicateLine(const SpreadsheetTable& table, std::vector<std::string>& found) {
    std::vector<int> lines;
    for (std::size_t i = 1; i < table.rows.size(); ++i)
        if (table.rows[i].cells == table.rows[i - 1].cells) lines.push_back(table.rows[i].line);
    if (lines.size() == 1) found.push_back(Format("{0}:{1}: the line repeats the one above", table.file, lines[0]));
}

// Finds tables that were sorted by mistake. Sorting moves all lines without a key to the end, where they seem to
// continue the last row.
void CheckSorted(const SpreadsheetTable& table, std::vector<std::string>& found) {
    const auto hasKey = [](const SpreadsheetTable::Row& row) { return !row.Cell(0).empty(); };
    const auto first = std::ranges::find_if_not(table.rows, hasKey);
    if (first - table.rows.begin() > 1 && first != table.rows.end() && std::none_of(first, table.rows.end(), hasKey))
        found.push_back(Format("{0}:{1}: all lines without a key continue {2}. If the table was sorted, undo this: the "
                               "lines belong to other rows",
                               table.file, first->line, std::string(std::prev(first)->Cell(0))));
}

void CheckColumn(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const std::string& name = table.columns.cells[column];
    const bool hasOptions = table.columns.Cell(0) == "Name"; // the rows are options; time spans are not compared
    NumberSeries numbers;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty() && !(hasOptions && NumbersIn(row.Cell(column), row.line).empty()))
            numbers.push_back({LargestNumberIn(row.Cell(column)), row.line});
    if (const auto number = FindUpperOutlier(std::move(numbers), ListOf(name).empty() ? 2 : 4))
        found.push_back(Format("{0}:{1}, {2}: {3} is far more than in any other row", table.file, number->line, name,
                               ToPlainText(number->value)));
}

// Numbers that belong together: in one cell, in the columns "Ranks[0]", "Ranks[1]" and so on, in the lines of one row,
// or under names like "Bonus_2" and "Bonus_4".
class NumberLists {
public:
    explicit NumberLists(const SpreadsheetTable& table) : _table(table) {
        for (const SpreadsheetTable::Row& row : table.rows)
            for (std::size_t column = 0; column < table.columns.cells.size(); ++column) Add(row, column);
    }

    std::map<std::string, std::vector<NumberSeries>> all; // by column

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

std::string DescribeWrongStep(const SpreadsheetTable& table, const std::string& column, const Number& number) {
    return Format("{0}:{1}, {2}: {3} or the number before breaks the series", table.file, number.line, column,
                  ToPlainText(number.value));
}

// Compares each row with the next, for columns such as "Level", "Experience" and "Power".
void CheckRows(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    NumberSeries numbers;
    for (const SpreadsheetTable::Row& row : table.rows) {
        const NumberSeries own = NumbersIn(row.Cell(column), row.line);
        if (own.size() == 1) numbers.push_back(own[0]);
    }
    const std::string& name = table.columns.cells[column];
    const bool hasEqual = std::ranges::adjacent_find(numbers, {}, &Number::value) != numbers.end();
    if (const auto step = FindWrongStep({numbers}); step && !hasEqual)
        found.push_back(DescribeWrongStep(table, name, *step));
    else if (const auto strange = FindNumberUnlikeNeighbours(numbers))
        found.push_back(DescribeUnlikeNeighbours(table.file, strange->line, name, strange->value));
}

// Finds the only number that is unlike its neighbours, or else the only wrong step. Several numbers that are unlike
// their neighbours are intended.
void CheckLists(const SpreadsheetTable& table, std::vector<std::string>& found) {
    for (const auto& [column, lists] : NumberLists(table).all) {
        NumberSeries odd;
        for (const NumberSeries& list : lists)
            for (std::size_t i = 0; list.size() > 2 && i < list.size(); ++i)
                if (IsUnlikeNeighbours(list, i)) odd.push_back(list[i]);
        if (odd.size() == 1)
            found.push_back(DescribeUnlikeNeighbours(table.file, odd[0].line, column, odd[0].value));
        else if (const auto step = FindWrongStep(lists))
            found.push_back(DescribeWrongStep(table, column, *step));
    }
}

void CheckDifferentValue(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    if (table.columns.cells[column].ends_with("Priority")) return; // priorities may all differ
    std::vector<TextAtLine> all;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) all.push_back({std::string(row.Cell(column)), row.line});
    if (const auto other = FindDifferentValue(all))
        found.push_back(Format("{0}:{1}, {2}: {3} is the only different value", table.file, other->line,
                               table.columns.cells[column], other->text));
}

// Finds the only word that a column repeats.
void CheckDuplicateWord(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    const auto isWord = [](std::string_view cell) {
        return std::ranges::all_of(cell, [](char c) { return c == '_' || ('a' <= ToLower(c) && ToLower(c) <= 'z'); });
    };
    if (std::ranges::any_of(table.rows, [&](const auto& row) { return !isWord(row.Cell(column)); })) return;
    std::map<std::string_view, std::vector<int>> lines;
    std::size_t cells = 0;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) lines[row.Cell(column)].push_back(row.line), ++cells;
    if (cells < kMinCells || lines.size() + 1 != cells) return;
    const auto twice = std::ranges::find_if(lines, [](const auto& word) { return word.second.size() > 1; });
    found.push_back(Format("{0}:{1}, {2}: {3} also stands in line {4}, and no other value is repeated", table.file,
                           twice->second[1], table.columns.cells[column], std::string(twice->first), twice->second[0]));
}

} // namespace

std::vector<std::string> FindOddValues(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        CheckColumn(table, column, found);
        CheckDuplicateWord(table, column, found);
        CheckDifferentValue(table, column, found);
        const std::string& name = table.columns.cells[column];
        if (name.find('[') == name.npos && !name.ends_with("Id")) CheckRows(table, column, found);
    }
    CheckSorted(table, found);
    CheckLists(table, found);
    CheckZeros(table, found);
    CheckDuplicateLine(table, found);
    return found;
}

} // namespace vettle

#include "App/Oddities.h"

#include "App/ListColumns.h"
#include "App/NumberRules.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/NearestNames.h"

namespace vettle {
namespace {

constexpr std::size_t kFewestNeighbours = 8;
constexpr int kOften = 3;

struct Number {
    double value;
    int line;
};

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
    const std::string& name = table.columns.cells[column];
    std::vector<Number> numbers;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) numbers.push_back({LargestNumberIn(row.Cell(column)), row.line});
    if (const auto number = FarMoreThanOthers(std::move(numbers), ListOf(name).empty() ? 2 : 4))
        found.push_back(Format("{0}:{1}, {2}: {3} is far more than any other row has", table.file, number->line, name,
                               ToPlainText(number->value)));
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

// Numbers that follow each other in one cell, in the columns "Ranks[0]", "Ranks[1]" and so on, in the rows of an item,
// or under names like "Bonus_2" and "Bonus_4".
class NumberLists {
public:
    explicit NumberLists(const SpreadsheetTable& table) : _table(table) {
        for (const SpreadsheetTable::Row& row : table.rows)
            for (std::size_t column = 0; column < table.columns.cells.size(); ++column) Add(row, column);
    }

    std::map<std::string, std::vector<std::vector<Number>>> all; // by their columns

private:
    void Add(const SpreadsheetTable::Row& row, std::size_t column) {
        const std::string& name = _table.columns.cells[column];
        const std::vector<Number> numbers = NumbersIn(row.Cell(column), row.line);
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

bool IsOutOfLine(const std::vector<Number>& list, std::size_t i) {
    const std::size_t last = list.size() - 1;
    const double one = list[i == 0 ? 2 : i - 1].value, other = list[i == last ? last - 2 : i + 1].value;
    if (one * other <= 0) return false;
    const double value = one < 0 ? -list[i].value : list[i].value;
    const auto [lower, higher] = std::minmax({std::abs(one), std::abs(other)});
    return value <= 0 || value > kFarMore * higher || value * kFarMore < lower;
}

std::string UnlikeNeighbours(const std::string& file, int line, const std::string& name, double number) {
    return Format("{0}:{1}, {2}: {3} is unlike the numbers beside it", file, line, name, ToPlainText(number));
}

// Numbers go on much like those before and after them, but for a single one.
std::optional<Number> FindStranger(const std::vector<Number>& numbers) {
    constexpr double kMuch = 5;
    std::vector<Number> strange;
    for (std::size_t i = 1; i + 1 < numbers.size(); ++i) {
        const auto [least, most] = std::minmax(std::abs(numbers[i - 1].value), std::abs(numbers[i + 1].value));
        const double value = std::abs(numbers[i].value);
        if (least > 0 && value > 0 && (value > kMuch * most || value * kMuch < least)) strange.push_back(numbers[i]);
    }
    return numbers.size() >= kFewestNeighbours && strange.size() == 1 ? std::optional(strange[0]) : std::nullopt;
}

// All lists of a column rise, or all fall, but for one number.
std::optional<Number> FindWrongStep(const std::vector<std::vector<Number>>& lists) {
    constexpr int kFewestSteps = 4;
    std::vector<Number> rises, falls;
    for (const std::vector<Number>& list : lists)
        for (std::size_t i = 1; i < list.size(); ++i)
            if (list[i].value != list[i - 1].value)
                (list[i].value > list[i - 1].value ? rises : falls).push_back(list[i]);
    if (falls.size() == 1 && rises.size() >= kFewestSteps) return falls[0];
    return rises.size() == 1 && falls.size() >= kFewestSteps ? std::optional(rises[0]) : std::nullopt;
}

std::string OutOfStep(const SpreadsheetTable& table, const std::string& column, const Number& number) {
    return Format("{0}:{1}, {2}: {3} or the number before it is out of step with all others", table.file, number.line,
                  column, ToPlainText(number.value));
}

// "Level", "Experience", "Power": from row to row.
void CheckRows(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    std::vector<Number> numbers;
    for (const SpreadsheetTable::Row& row : table.rows) {
        const std::vector<Number> own = NumbersIn(row.Cell(column), row.line);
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
        std::vector<Number> odd;
        for (const std::vector<Number>& list : lists)
            for (std::size_t i = 0; list.size() > 2 && i < list.size(); ++i)
                if (IsOutOfLine(list, i)) odd.push_back(list[i]);
        if (odd.size() == 1)
            found.push_back(UnlikeNeighbours(table.file, odd[0].line, column, odd[0].value));
        else if (const auto step = FindWrongStep(lists))
            found.push_back(OutOfStep(table, column, *step));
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

// Rows that repeat their own name: "head_scrap": {"templateId": "head_scrap"}.
void CheckOwnNames(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    std::map<std::string, int> own;
    std::map<std::string, std::vector<const JsonPlace*>> others;
    for (const JsonPlace& place : places) {
        if (!place.isText || place.path.size() <= place.name.size() || std::ranges::count(place.path, '/') != 1)
            continue;
        if (place.path == place.text + "/" + place.name)
            ++own[place.name];
        else
            others[place.name].push_back(&place);
    }
    for (const auto& [member, strange] : others)
        if (strange.size() == 1 && own[member] > 2)
            found.push_back(
                Format("{0}:{1}, {2}: all others have their own name there", file, strange[0]->line, strange[0]->path));
}

struct Said {
    std::string text;
    int line;
};

// All say the same but one.
std::optional<Said> FindDissenter(const std::vector<Said>& all) {
    constexpr std::size_t kFewest = 10;
    if (all.size() < kFewest) return std::nullopt;
    const std::string& usual = all[0].text == all[1].text ? all[0].text : all[2].text;
    const auto isOther = [&](const Said& said) { return said.text != usual; };
    return std::ranges::count_if(all, isOther) == 1 ? std::optional(*std::ranges::find_if(all, isOther)) : std::nullopt;
}

void CheckDissent(const SpreadsheetTable& table, std::size_t column, std::vector<std::string>& found) {
    std::vector<Said> all;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (!row.Cell(column).empty()) all.push_back({std::string(row.Cell(column)), row.line});
    if (const auto other = FindDissenter(all))
        found.push_back(Format("{0}:{1}, {2}: {3}, and all others say the same", table.file, other->line,
                               table.columns.cells[column], other->text));
}

// "Junkyard_3/normalLevelData/power" goes on in the next row.
std::string SeriesOf(const JsonPlace& place) {
    std::string series;
    std::istringstream parts(place.path);
    for (std::string part; std::getline(parts, part, '/');)
        series += (series.empty() || IsDigit(part[0]) ? std::string("*") : part) + "/";
    return series + place.name;
}

void CheckSeries(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    std::map<std::string, std::vector<Said>> all;
    for (const JsonPlace& place : places)
        if (!place.text.empty()) all[SeriesOf(place)].push_back({place.text, place.line});
    for (const auto& [series, said] : all) {
        const std::string name = series.substr(series.rfind('/') + 1);
        if (const auto other = FindDissenter(said))
            found.push_back(
                Format("{0}:{1}, {2}: {3}, and all others say the same", file, other->line, name, other->text));
        std::map<std::string, int> words;
        for (const Said& each : said) ++words[each.text];
        for (const auto& [word, count] : words)
            for (const auto& [other, others] : words)
                if (count == 1 && others >= kOften && !IsDigit(word.back()) && IsMisprint(word, other) &&
                    !ToLower(word).ends_with(ToLower(other))) // "Uncommon"
                    found.push_back(Format("{0}:{1}, {2}: {3} stands nowhere else; did you mean {4}", file,
                                           std::ranges::find(said, word, &Said::text)->line, name, word, other));
        if (series.find('*', 1) != series.npos) continue; // a list in a row begins anew
        std::vector<Number> numbers;
        for (const Said& each : said)
            for (const Number& number : NumbersIn(each.text, each.line)) numbers.push_back(number);
        if (const auto strange = FindStranger(numbers); strange && numbers.size() == said.size())
            found.push_back(UnlikeNeighbours(file, strange->line, name, strange->value));
    }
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
    if (cells < kFewestNeighbours || lines.size() + 1 != cells) return;
    const auto twice = std::ranges::find_if(lines, [](const auto& word) { return word.second.size() > 1; });
    found.push_back(Format("{0}:{1}, {2}: {3} stands in line {4}, too, and nothing else stands twice", table.file,
                           twice->second[1], table.columns.cells[column], std::string(twice->first), twice->second[0]));
}

} // namespace

std::vector<std::string> FindOddities(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        CheckColumn(table, column, found);
        CheckTwice(table, column, found);
        CheckDissent(table, column, found);
        if (table.columns.cells[column].find('[') == std::string::npos) CheckRows(table, column, found);
    }
    CheckLists(table, found);
    CheckZeros(table, found);
    CheckRepeated(table, found);
    return found;
}

std::vector<std::string> FindOddities(const std::string& file, const std::vector<JsonPlace>& places) {
    std::vector<std::string> found;
    CheckOwnNames(file, places, found);
    CheckSeries(file, places, found);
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

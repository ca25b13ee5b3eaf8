#include "ContentCheck/Outliers/IdsAndAmounts.h"

#include "ContentCheck/Outliers/NumberSeries.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr std::size_t kMinWordLength = 4;
constexpr std::size_t kMinAmounts = 16; // shorter columns are not compared row by row

bool IsLetter(char c) { return ('a' <= ToLower(c) && ToLower(c) <= 'z') || c == '_'; }

// True if the words differ by one letter: replaced, added or missing. A plural "s" doesn't count.
bool DiffersByOneLetter(std::string_view word, std::string_view other) {
    if (word.size() > other.size()) std::swap(word, other);
    if (other.size() <= kMinWordLength || other.size() - word.size() > 1 ||
        ToLower(std::string(word)) == ToLower(std::string(other)))
        return false;
    const auto start = static_cast<std::size_t>(std::ranges::mismatch(word, other).in1 - word.begin());
    if (word.size() == other.size()) return word.substr(start + 1) == other.substr(start + 1);
    return word.substr(start) == other.substr(start + 1) && !(start == word.size() && other.ends_with('s'));
}

} // namespace

void IdsAndAmounts::Add(const SpreadsheetTable& table) {
    for (const SpreadsheetTable::Row& row : table.rows)
        for (std::size_t column = 0; column < row.cells.size(); ++column) {
            const std::string_view cell = row.Cell(column);
            if (cell.find('"') != cell.npos) continue; // texts in several languages
            const std::string place =
                Format("{0}:{1}, {2}", table.file, row.line, std::string(table.columns.Cell(column)));
            AddWords(cell, place);
            AddAmounts(cell, "", place);
            if (const std::string& name = table.columns.cells.at(std::min(column, table.columns.cells.size() - 1));
                name.ends_with("TaskTarget"))
                AddTarget(table, row, column, place);
            AddAmounts(cell, Format(" in {0} of {1}", std::string(table.columns.Cell(column)), table.file), place);
        }
}

void IdsAndAmounts::Add(const std::string& file, const std::vector<JsonPlace>& places) {
    std::string type;
    for (const JsonPlace& place : places) {
        if (place.path.ends_with(place.name)) // not an element of a list
            AddWords(place.name, Format("{0}:{1}, {2}", file, place.line, place.path));
        if (place.name == "type") type = place.text;
        if (place.name != "amount") continue;
        const Amount amount{std::strtod(place.text.c_str(), nullptr),
                            Format("{0}:{1}, {2}", file, place.line, place.path)};
        _amounts[type].push_back(amount);
        std::string series = place.path; // "Junkyard_3/rewards/easyLevelData/rewards/2/amount"
        std::erase_if(series, IsDigit);
        _amounts[type + " in " + series.substr(series.find('/'))].push_back(amount);
    }
}

void IdsAndAmounts::AddWords(std::string_view cell, const std::string& place) {
    for (std::size_t start = 0; start < cell.size();) {
        std::size_t end = start;
        while (end < cell.size() && (IsLetter(cell[end]) || IsDigit(cell[end]))) ++end;
        const std::string_view word = cell.substr(start, end - start);
        if (word.size() >= kMinWordLength && std::ranges::none_of(word, IsDigit))
            _words[std::string(word)].push_back(place);
        start = end + 1;
    }
}

// The same kind of task has similar targets in all tables. The column before names the kind.
void IdsAndAmounts::AddTarget(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::size_t column,
                              const std::string& place) {
    if (column == 0 || !table.columns.Cell(column - 1).ends_with("TaskConfig")) return;
    const std::string_view task = row.Cell(column - 1);
    _amounts["of the task " + std::string(task.substr(0, task.find(':')))].push_back(
        {std::strtod(std::string(row.Cell(column)).c_str(), nullptr), place});
}

// Adds the amounts of a cell such as "20 Currency/Vuvo, 1 Currency/PrintKey".
void IdsAndAmounts::AddAmounts(std::string_view cell, const std::string& where, const std::string& place) {
    std::istringstream parts{std::string(cell)};
    for (std::string part; std::getline(parts, part, ',');) {
        char* end = nullptr;
        const double number = std::strtod(part.c_str(), &end);
        if (end == part.c_str() || *end != ' ' || !IsLetter(end[1])) continue;
        const std::string_view thing = end + 1;
        const std::string_view kind = "Currency/"; // some prices leave it out
        _amounts[std::string(thing.substr(thing.starts_with(kind) ? kind.size() : 0)) + where].push_back(
            {number, place});
    }
}

std::vector<std::string> IdsAndAmounts::Find() const {
    std::vector<std::string> found;
    for (const auto& [word, places] : _words) {
        if (places.size() > 1) continue;
        for (const auto& [other, others] : _words)
            if (others.size() > 1 && DiffersByOneLetter(word, other))
                found.push_back(Format("{0}: {1} stands nowhere else; did you mean {2}", places[0], word, other));
    }
    for (const auto& [thing, amounts] : _amounts) {
        if (amounts.size() < 2) continue;
        NumberSeries series;
        for (const Amount& amount : amounts) series.push_back({amount.number, static_cast<int>(series.size())});
        if (const auto strange = thing.find(" in ") == thing.npos || series.size() < kMinAmounts
                                     ? std::nullopt
                                     : FindNumberUnlikeNeighbours(series))
            found.push_back(Format("{0}: {1} {2} is unlike the neighbouring rows",
                                   amounts[static_cast<std::size_t>(strange->line)].place, ToPlainText(strange->value),
                                   thing.substr(0, thing.find(' '))));
        if (const auto none = std::ranges::find(amounts, 0, &Amount::number);
            none != amounts.end() && std::ranges::count(amounts, 0, &Amount::number) == 1 && amounts.size() > 4)
            found.push_back(Format("{0}: 0 {1}, but all other amounts are greater", none->place, thing));
        std::vector<Amount> sorted = amounts;
        std::ranges::partial_sort(sorted, sorted.begin() + 2, std::greater(), &Amount::number);
        if (IsUpperOutlier(sorted[0].number, sorted[1].number))
            found.push_back(Format("{0}: {1} {2} is far more than the next highest amount, {3}", sorted[0].place,
                                   ToPlainText(sorted[0].number), thing, ToPlainText(sorted[1].number)));
    }
    return found;
}

} // namespace vettle

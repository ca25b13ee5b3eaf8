#include "ContentCheck/Outliers/EmptyCells.h"

#include "ContentCheck/Outliers/ListColumns.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

// Members that may be empty, with all members below them. All other columns need a value in each row, or in each
// element of their list.
constexpr std::array kMayBeEmpty{
    "AnalyticsFallbackProxyUrls",
    "ConsentFlowRequiredRegions",
    "TournamentEntranceEnabledSegment",
    "Abilities.Effects",
    "AbilityLevelData.EffectLevel",
    "ActivableParams",
    "BundleOffersPlacementId",
    "ClassPreviewItemIndex",
    "Conditions.Max",
    "Conditions.Min",
    "DayByDayTemplates.UserRelativeEventDuration",
    "DefaultModules",
    "FeaturedRewards",
    "InitialAbility",
    "LevelCharacteristics.Characteristics",
    "LifetimeEndingSoon",
    "Mails.Body",
    "Mails.Day",
    "Mails.Segments",
    "Mails.ShowRewardScreen",
    "Mails.Title",
    "MaxPurchasesPerActivation",
    "MaxPurchasesPerPlayer",
    "MetaResourcePrice",
    "NotEnoughResource",
    "OfferLabels",
    "Offers.PromoInfo",
    "PlayerSegments.Description",
    "Precursor",
    "PriorityPerSegment.Segment",
    "RobotSkeleton",
    "Schedule",
    "StoreProduct",
    "Tabs.PlacementIds",
    "TrophyRoadLevels.AssetKey",
    "UnlockByTower",
};

// "Offers[].Labels[0].Value" of the table "Shop" becomes ".Shop.Offers.Labels.Value."
std::string PathOf(const SpreadsheetTable& table, std::string_view column) {
    std::string path = "." + table.name + ".";
    for (const char letter : column)
        if (letter != '[' && letter != ']' && !IsDigit(letter)) path += letter;
    return path + ".";
}

bool MayBeEmpty(const std::string& path) {
    return std::ranges::any_of(
        kMayBeEmpty, [&](std::string_view member) { return path.find("." + std::string(member) + ".") != path.npos; });
}

// Some rows are only placeholders without values.
bool IsPlaceholder(std::string_view key) { return key.starts_with('_') || key.ends_with("_bare"); }

struct Cell {
    int line;
    bool isEmpty;
};
using Run = std::vector<Cell>; // the cells of one list in one row

std::vector<Run> RunsOf(const SpreadsheetTable& table, std::size_t column) {
    const std::string_view list = ListOf(table.columns.cells[column]);
    std::vector<Run> runs(1);
    std::string_view key;
    for (const SpreadsheetTable::Row& row : table.rows) {
        if (!row.Cell(0).empty()) key = row.Cell(0);
        if (IsPlaceholder(key)) continue;
        if (BeginsList(table, row, list)) runs.emplace_back();
        if (HasElement(table, row, list)) runs.back().push_back({row.line, row.Cell(column).empty()});
    }
    return runs;
}

// If most cells are empty, the column is optional.
std::vector<int> FindGaps(const std::vector<Run>& runs) {
    std::vector<int> gaps;
    std::size_t filled = 0;
    for (const Run& run : runs)
        for (const Cell& cell : run) cell.isEmpty ? gaps.push_back(cell.line) : void(++filled);
    return gaps.size() <= std::max<std::size_t>(1, filled / 4) ? gaps : std::vector<int>();
}

// An optional column has a value in all elements of a list or in none.
std::vector<int> FindGapsWithin(const std::vector<Run>& runs) {
    std::vector<int> gaps;
    for (const Run& run : runs)
        if (run.size() > 2 && std::ranges::count(run, true, &Cell::isEmpty) == 1)
            gaps.push_back(std::ranges::find(run, true, &Cell::isEmpty)->line);
    return gaps.size() == 1 ? gaps : std::vector<int>();
}

// Finds lines where, for example, "Enemies[1]" is empty and "Enemies[2]" is not.
std::vector<int> FindSkippedElements(const SpreadsheetTable& table, std::size_t column) {
    const auto& names = table.columns.cells;
    std::string next = names[column];
    const std::size_t start = next.rfind('[') + 1, end = next.rfind(']');
    next.replace(start, end - start, std::to_string(std::atoi(next.c_str() + start) + 1));
    const auto other = static_cast<std::size_t>(std::ranges::find(names, next) - names.begin());
    std::vector<int> lines;
    for (const SpreadsheetTable::Row& row : table.rows)
        if (row.Cell(column).empty() && !row.Cell(other).empty()) lines.push_back(row.line);
    return lines;
}

// A range such as "Conditions[].Min" and "Conditions[].Max" needs at least one end.
std::vector<int> FindRangesWithoutEnd(const SpreadsheetTable& table, std::size_t column) {
    const std::string& name = table.columns.cells[column];
    std::vector<int> lines;
    if (!name.ends_with(".Min")) return lines;
    const auto maxColumn = std::ranges::find(table.columns.cells, name.substr(0, name.size() - 3) + "Max");
    const auto other = static_cast<std::size_t>(maxColumn - table.columns.cells.begin());
    for (const SpreadsheetTable::Row& row : table.rows)
        if (HasElement(table, row, ListOf(name)) && row.Cell(column).empty() && row.Cell(other).empty())
            lines.push_back(row.line);
    return lines;
}

// "Schedule.Start" and "Schedule.Duration" are needed if any other member of the schedule has a value.
std::vector<int> FindHalfSchedules(const SpreadsheetTable& table, std::size_t column) {
    const std::string& name = table.columns.cells[column];
    const std::size_t end = name.rfind('.') + 1;
    std::vector<int> lines;
    if (!name.ends_with("Schedule.Start") && !name.ends_with("Schedule.Duration")) return lines;
    for (const SpreadsheetTable::Row& row : table.rows)
        for (std::size_t other = 0; other < table.columns.cells.size() && row.Cell(column).empty(); ++other)
            if (!row.Cell(other).empty() && table.columns.cells[other].starts_with(name.substr(0, end))) {
                lines.push_back(row.line);
                break;
            }
    return lines;
}

std::vector<int> FindEmpty(const SpreadsheetTable& table, std::size_t column) {
    const std::string& name = table.columns.cells[column];
    const bool isElement = name.find(']') != name.npos && !name.ends_with("[]") && IsDigit(name[name.rfind(']') - 1]);
    if (isElement) return FindSkippedElements(table, column);
    const std::vector<Run> runs = RunsOf(table, column);
    if (!MayBeEmpty(PathOf(table, name))) return FindGaps(runs);
    return ListOf(name).empty() ? std::vector<int>() : FindGapsWithin(runs);
}

} // namespace

std::vector<std::string> FindEmptyCells(const SpreadsheetTable& table) {
    std::vector<std::string> found;
    if (table.columns.Cell(0) == "Name") { // each row is one option
        for (const SpreadsheetTable::Row& row : table.rows)
            if (row.Cell(1).empty() && !MayBeEmpty(PathOf(table, row.Cell(0))))
                found.push_back(
                    Format("{0}:{1}, {2}: the cell is empty", table.file, row.line, std::string(row.Cell(0))));
        return found;
    }
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column) {
        const std::vector<int> parts = FindHalfSchedules(table, column);
        for (const int line : parts.empty() ? FindEmpty(table, column) : parts)
            found.push_back(Format("{0}:{1}, {2}: the cell is empty", table.file, line, table.columns.cells[column]));
    }
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column)
        for (const int line : FindRangesWithoutEnd(table, column))
            found.push_back(Format("{0}:{1}, {2}: the range has neither a minimum nor a maximum", table.file, line,
                                   table.columns.cells[column]));
    return found;
}

} // namespace vettle

#include "ContentCheck/Outliers/WorseBargains.h"

#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

struct Amount {
    double count = 0; // 0 if the cell is not a single amount
    std::string of;
};

// "1200 Currency/Vuvo"
Amount ReadAmount(std::string_view cell) {
    const std::size_t space = cell.find(' ');
    const bool isOne = space != cell.npos && cell.find_first_of(", ", space + 1) == cell.npos;
    const std::string of(isOne ? cell.substr(space + 1) : "");
    if (of.empty() || of.starts_with("SeasonPassPremium/")) return {}; // its number is a chapter
    return {std::strtod(std::string(cell).c_str(), nullptr), of};
}

struct Bargain {
    Amount gets, pays;
    bool isLimited;
    int line;
};

void AddOffers(const SpreadsheetTable& table, const std::map<std::string, double>& prices, std::vector<Bargain>& all) {
    const auto columnOf = [&](std::string_view name) {
        return static_cast<std::size_t>(std::ranges::find(table.columns.cells, name) - table.columns.cells.begin());
    };
    const std::size_t rewards = columnOf("Rewards"), product = columnOf("StoreProduct"),
                      price = columnOf("MetaResourcePrice"), perActivation = columnOf("MaxPurchasesPerActivation"),
                      perPlayer = columnOf("MaxPurchasesPerPlayer");
    for (const SpreadsheetTable::Row& row : table.rows) {
        const auto sold = prices.find(std::string(row.Cell(product)));
        all.push_back({ReadAmount(row.Cell(rewards)),
                       sold != prices.end() ? Amount{sold->second, "dollars"} : ReadAmount(row.Cell(price)),
                       !row.Cell(perActivation).empty() || !row.Cell(perPlayer).empty(), row.line});
    }
}

// "GachaChestX1Price" and "GachaChestX1DropCount"
void AddPrints(const SpreadsheetTable& table, std::vector<Bargain>& all) {
    const auto find = [&](const std::string& name) {
        const auto row = std::ranges::find(table.rows, name, [](const auto& each) { return each.Cell(0); });
        return row == table.rows.end() ? SpreadsheetTable::Row() : *row;
    };
    for (const char* button : {"GachaChestX1", "GachaChestX2"}) {
        const SpreadsheetTable::Row price = find(button + std::string("Price"));
        const std::string prints(find(button + std::string("DropCount")).Cell(1));
        all.push_back({ReadAmount(prints + " prints"), ReadAmount(price.Cell(1)), false, price.line});
    }
}

void Compare(const std::string& file, const std::vector<Bargain>& all, std::vector<std::string>& found) {
    for (const Bargain& one : all) {
        const auto isBetter = [&](const Bargain& other) {
            return other.gets.of == one.gets.of && other.pays.of == one.pays.of && other.pays.count < one.pays.count &&
                   other.gets.count >= one.gets.count && (one.isLimited || !other.isLimited);
        };
        if (one.gets.count <= 0) continue;
        if (const auto better = std::ranges::find_if(all, isBetter); better != all.end())
            found.push_back(Format("{0}:{1}: {2} {3} for {4} {5}, and line {6} gives {7} for {8}", file, one.line,
                                   ToPlainText(one.gets.count), one.gets.of, ToPlainText(one.pays.count), one.pays.of,
                                   better->line, ToPlainText(better->gets.count), ToPlainText(better->pays.count)));
    }
}

} // namespace

std::vector<std::string> FindWorseBargains(const SpreadsheetTable& offers, const SpreadsheetTable& printer,
                                           const std::map<std::string, double>& prices) {
    std::vector<Bargain> sold, printed;
    AddOffers(offers, prices, sold);
    AddPrints(printer, printed);
    std::vector<std::string> found;
    Compare(offers.file, sold, found);
    Compare(printer.file, printed, found);
    return found;
}

} // namespace vettle

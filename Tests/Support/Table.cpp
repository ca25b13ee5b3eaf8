#include "Tests/Support/Table.h"

namespace vettle {

namespace {
std::vector<std::string> Cells(const std::string& line) {
    std::vector<std::string> cells;
    for (const auto cell : std::views::split(line, '\t')) cells.emplace_back(cell.begin(), cell.end());
    return cells;
}
} // namespace

const std::string& TableRow::operator[](std::string_view column) const {
    const auto found = std::ranges::find(*_columns, column);
    if (found == _columns->end()) throw std::logic_error("no column " + std::string(column));
    return _cells.at(static_cast<std::size_t>(found - _columns->begin()));
}

std::vector<TableRow> ReadTable(const std::string& file) {
    std::ifstream input("Tests/Data/" + file); // tests run in the source folder
    if (!input) throw std::runtime_error("can't open Tests/Data/" + file);
    std::vector<TableRow> rows;
    std::string line;
    std::getline(input, line);
    const auto columns = std::make_shared<const std::vector<std::string>>(Cells(line));
    while (std::getline(input, line)) rows.emplace_back(columns, Cells(line));
    return rows;
}

} // namespace vettle

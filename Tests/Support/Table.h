#pragma once

namespace vettle {

// A row of a table in `Tests/Data`. Cells are found by the name of their column.
class TableRow {
public:
    TableRow(std::shared_ptr<const std::vector<std::string>> columns, std::vector<std::string> cells)
        : _columns(std::move(columns)), _cells(std::move(cells)) {}
    const std::string& operator[](std::string_view column) const;

private:
    std::shared_ptr<const std::vector<std::string>> _columns;
    std::vector<std::string> _cells;
};
std::vector<TableRow> ReadTable(const std::string& file);

} // namespace vettle

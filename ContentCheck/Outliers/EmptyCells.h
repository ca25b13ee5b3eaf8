#pragma once

namespace vettle {

struct SpreadsheetTable;

// Finds empty cells that need a value. `vettle-config check` shows them as notes.
std::vector<std::string> FindEmptyCells(const SpreadsheetTable& table);

} // namespace vettle

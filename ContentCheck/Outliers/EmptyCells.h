#pragma once

namespace vettle {

struct SpreadsheetTable;

// Cells that are empty, and where no default says what is meant. `vettle-config check` tells them as notes.
std::vector<std::string> FindEmptyCells(const SpreadsheetTable& table);

} // namespace vettle

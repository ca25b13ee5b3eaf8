// Columns of lists, which take one element from each line: "Stages[].Points".
#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

// The innermost list: "Chapters[].Stages" of "Chapters[].Stages[].Points". None for what stands once in a row.
inline std::string_view ListOf(std::string_view column) {
    const std::size_t end = column.rfind("[]");
    return end == column.npos ? std::string_view() : column.substr(0, end);
}

// Whether the line has an element of the list, or begins a row.
inline bool HasElement(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::string_view list) {
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column)
        if (!row.Cell(column).empty() && ListOf(table.columns.cells[column]) == list) return true;
    return false;
}

// Whether the list begins anew there: with the row, or with the element of an outer list.
inline bool BeginsList(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::string_view list) {
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column)
        if (const std::string_view other = ListOf(table.columns.cells[column]);
            !row.Cell(column).empty() && other.size() < list.size() && list.starts_with(other))
            return true;
    return false;
}

} // namespace vettle

// Columns of lists, such as "Stages[].Points", take one element from each line.
#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

// The innermost list: "Chapters[].Stages" of "Chapters[].Stages[].Points". Empty for a column without a list.
inline std::string_view ListOf(std::string_view column) {
    const std::size_t end = column.rfind("[]");
    return end == column.npos ? std::string_view() : column.substr(0, end);
}

// True if the line has an element of the list. If `list` is empty: if it begins a row.
inline bool HasElement(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::string_view list) {
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column)
        if (!row.Cell(column).empty() && ListOf(table.columns.cells[column]) == list) return true;
    return false;
}

// True if the list begins again on this line: with a new row, or with a new element of an outer list.
inline bool BeginsList(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::string_view list) {
    for (std::size_t column = 0; column < table.columns.cells.size(); ++column)
        if (const std::string_view other = ListOf(table.columns.cells[column]);
            !row.Cell(column).empty() && other.size() < list.size() && list.starts_with(other))
            return true;
    return false;
}

} // namespace vettle

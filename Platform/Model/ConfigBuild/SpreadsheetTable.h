#pragma once

#include "Platform/Model/ConfigBuild/ConfigParseError.h"

namespace vettle {

// A sheet as it was read: texts only. The first line names the columns.
struct SpreadsheetTable {
    struct Row {
        int line = 0; // in the file, counted from 1
        std::vector<std::string> cells;

        std::string_view Cell(std::size_t column) const {
            return column < cells.size() ? std::string_view(cells[column]) : std::string_view();
        }
        bool IsBlank() const;
    };

    std::string name; // of the entry that it is read for
    std::string file; // for messages
    Row columns;
    std::vector<Row> rows; // without blank ones
};

// Of all that it says nothing is sure.
struct UnreadableTable : ConfigParseError {
    UnreadableTable(const std::string& file, int line, const std::string& problem);

    std::string file;
    int line;
    std::string problem;
};

// Cells may be quoted, and then hold commas, line breaks and doubled quotes. Throws `UnreadableTable` if a quoted cell
// has no end, or something follows it, or if the text is not valid UTF-8.
SpreadsheetTable ParseCsv(std::string_view text, std::string name, std::string file);
std::string ToCsv(const SpreadsheetTable& table); // quotes only cells that need it

} // namespace vettle

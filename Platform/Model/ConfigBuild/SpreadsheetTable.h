#pragma once

#include "Platform/Model/ConfigBuild/ConfigParseError.h"

namespace vettle {

// A table of texts, as read from its source. The first line contains the names of the columns.
struct SpreadsheetTable {
    struct Row {
        int line = 0; // in the file, counted from 1
        std::vector<std::string> cells;

        std::string_view Cell(std::size_t column) const {
            return column < cells.size() ? std::string_view(cells[column]) : std::string_view();
        }
        bool IsBlank() const;
    };

    std::string name; // of the configuration entry
    std::string file; // for messages
    Row columns;
    std::vector<Row> rows; // without blank rows
};

// Thrown when no part of the table can be trusted.
struct UnreadableTable : ConfigParseError {
    UnreadableTable(const std::string& file, int line, const std::string& problem);

    std::string file;
    int line;
    std::string problem;
};

// Quoted cells may contain commas, line breaks and doubled quotes. Throws `UnreadableTable` if a closing quote is
// missing or followed by text, if the text is not valid UTF-8, or if cells are separated by semicolons.
SpreadsheetTable ParseCsv(std::string_view text, std::string name, std::string file);
std::string ToCsv(const SpreadsheetTable& table); // quotes only the cells that need it

} // namespace vettle

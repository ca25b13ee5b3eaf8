// Problems of a configuration, gathered while it is built: all of them are shown at once.
#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

struct SpreadsheetTable;

enum class ConfigLogLevel { NotSet, Verbose, Debug, Information, Warning, Error };

struct ValidationMessage {
    std::string sheetName;
    std::string configKey; // of the row; empty if it concerns the whole table
    std::string message;
    std::string columnHint;
    ConfigLogLevel level = ConfigLogLevel::Error;
    std::string file; // where the row stands, if it was read from a table
    int line = 0;
};

class ConfigValidationResult {
public:
    std::vector<ValidationMessage> messages;

    // Of a row, or of the whole sheet if the key is empty. With what stands in the cell, its own line is told.
    void Error(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {},
               std::string_view value = {}) {
        Add(ConfigLogLevel::Error, sheet, key, std::move(message), column, value);
    }
    void Warning(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {}) {
        Add(ConfigLogLevel::Warning, sheet, key, std::move(message), column);
    }
    int ErrorCount() const;

    // Where a sheet was read from, and its rows: later messages about them tell so.
    void NoteSheet(std::string_view sheet, const SpreadsheetTable& table);
    void NoteRow(std::string_view sheet, std::string_view key, int line);

private:
    struct Sheet {
        std::shared_ptr<const SpreadsheetTable> table;
        std::map<std::string, int, std::less<>> lines; // by the keys of the rows
    };

    void Add(ConfigLogLevel level, std::string_view sheet, const FormatArgument& key, std::string message,
             std::string_view column, std::string_view value = {});
    static int LineOf(const Sheet& sheet, const ValidationMessage& message, std::string_view value);

    std::map<std::string, Sheet, std::less<>> _sheets;
};

} // namespace vettle

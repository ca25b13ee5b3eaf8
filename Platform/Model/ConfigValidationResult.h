// The problems found while a configuration is built. They are collected, so that all can be shown together.
#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

struct SpreadsheetTable;

enum class ConfigLogLevel { NotSet, Verbose, Debug, Information, Warning, Error };

struct ValidationMessage {
    std::string sheetName;
    std::string configKey; // of the row; empty if the message concerns the whole table
    std::string message;
    std::string columnHint;
    ConfigLogLevel level = ConfigLogLevel::Error;
    std::string file; // the row's file, if it was read from a table
    int line = 0;
};

class ConfigValidationResult {
public:
    std::vector<ValidationMessage> messages;

    // Adds an error for a row, or for the whole table if the key is empty. If `value` is given, the message gets the
    // line of the cell that contains it.
    void Error(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {},
               std::string_view value = {}) {
        Add(ConfigLogLevel::Error, sheet, key, std::move(message), column, value);
    }
    void Warning(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {}) {
        Add(ConfigLogLevel::Warning, sheet, key, std::move(message), column);
    }
    int ErrorCount() const;

    // Store the file and the lines of a table. Later messages about its rows include them.
    void RegisterSheet(std::string_view sheet, const SpreadsheetTable& table);
    void RegisterRow(std::string_view sheet, std::string_view key, int line);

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

// Problems of a configuration, gathered while it is built: all of them are shown at once.
#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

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

    // Of a row, or of the whole sheet if the key is empty.
    void Error(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {}) {
        Add(ConfigLogLevel::Error, sheet, key, std::move(message), column);
    }
    void Warning(std::string_view sheet, const FormatArgument& key, std::string message, std::string_view column = {}) {
        Add(ConfigLogLevel::Warning, sheet, key, std::move(message), column);
    }
    int ErrorCount() const;

    // Where a row was read from, or the whole sheet if the key is empty: later messages about it tell so.
    void NotePlace(std::string_view sheet, std::string_view key, std::string_view file, int line);

private:
    void Add(ConfigLogLevel level, std::string_view sheet, const FormatArgument& key, std::string message,
             std::string_view column);

    std::map<std::pair<std::string, std::string>, std::pair<std::string, int>> _places;
};

} // namespace vettle

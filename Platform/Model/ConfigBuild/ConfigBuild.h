// Builds a configuration from its tables. Problems do not stop the build: each is added to the list with its table, row
// and column, and the rest is still read.
#pragma once

#include "Platform/Model/ConfigBuild/SourceFetcher.h"

namespace vettle {

class ConfigArchive;
class ConfigCellParser;
class ConfigColumns;
class ConfigValidationResult;
class GameConfigBase;
struct ConfigEntry;

class ConfigBuild {
public:
    ConfigBuild(const ConfigCellParser& parser, ConfigValidationResult& problems)
        : _parser(parser), _problems(problems) {}

    // Entries with a disabled source come from the archive `before`. It may be null if no source is disabled.
    void Build(GameConfigBase& config, const BackendConfigBuildParameters& parameters,
               const SourceFetcherProvider& fetchers, const ConfigArchive* before = nullptr);
    void BuildEntry(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table);

    std::vector<SpreadsheetTable> fetchedSpreadsheets; // the tables without problems
    bool isComplete = true;                            // false if a table is missing or unreadable

private:
    void BuildTable(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table);
    void BuildRow(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table,
                  const ConfigColumns& columns, std::span<const SpreadsheetTable::Row> rows);
    void BuildObject(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table);
    void Report(const ConfigEntry& entry, std::string_view key, const std::string& message, std::string_view column,
                int line);

    const ConfigCellParser& _parser;
    ConfigValidationResult& _problems;
};

} // namespace vettle

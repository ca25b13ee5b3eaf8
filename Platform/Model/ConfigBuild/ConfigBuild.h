// Makes a configuration from its tables. Nothing ends it early: each problem is noted with its table, row and column,
// and the rest is read all the same.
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

    // Entries whose source takes no part come from the archive `before`, which may be null if there are none.
    void Build(GameConfigBase& config, const BackendConfigBuildParameters& parameters,
               const SourceFetcherProvider& fetchers, const ConfigArchive* before = nullptr);
    void BuildEntry(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table);

    std::vector<SpreadsheetTable> fetchedSpreadsheets; // those without a problem
    bool isComplete = true;                            // no entry lacks its table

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

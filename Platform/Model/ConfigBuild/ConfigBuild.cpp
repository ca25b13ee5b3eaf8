#include "Platform/Model/ConfigBuild/ConfigBuild.h"

#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigBuild/ConfigColumns.h"
#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/GameConfigBase.h"

namespace vettle {

using Rows = std::span<const SpreadsheetTable::Row>;

namespace {
// The row's key, as messages show it. Empty if the row continues the previous one.
std::string KeyOf(const SpreadsheetTable::Row& row, const RecordTable& record, const ConfigColumns& columns) {
    std::string key;
    for (std::size_t c = 0; c < std::min(row.cells.size(), columns.Count()); ++c)
        if (columns.BelongsTo(c, record.Key()) && !row.cells[c].empty()) key += (key.empty() ? "" : "/") + row.cells[c];
    return key;
}
} // namespace

void ConfigBuild::Build(GameConfigBase& config, const BackendConfigBuildParameters& parameters,
                        const SourceFetcherProvider& fetchers, const ConfigArchive* before) {
    for (const ConfigEntry& entry : config.Entries()) {
        try {
            if (parameters.IsBuildSourceEnabled(entry.source)) {
                const auto fetcher = fetchers.FetcherFor(parameters.Source(entry.source));
                SpreadsheetTable table = fetcher->Fetch(std::string(entry.name));
                const int errorsBefore = _problems.ErrorCount();
                BuildEntry(config, entry, table);
                if (_problems.ErrorCount() == errorsBefore) fetchedSpreadsheets.push_back(std::move(table));
            } else if (before) {
                before->ImportEntry(config, entry);
            } else {
                throw ConfigParseError(
                    Format("{0} takes no part, but there is no archive to take the entry from", entry.source));
            }
        } catch (const UnreadableTable& table) {
            _problems.Error(entry.name, "", table.problem);
            _problems.messages.back().file = table.file;
            _problems.messages.back().line = table.line;
            isComplete = false;
        } catch (const std::exception& error) {
            _problems.Error(entry.name, "", error.what());
            isComplete = false;
        }
    }
}

void ConfigBuild::BuildEntry(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table) {
    _problems.RegisterSheet(entry.name, table);
    if (entry.library)
        BuildTable(config, entry, table);
    else
        BuildObject(config, entry, table);
}

void ConfigBuild::Report(const ConfigEntry& entry, std::string_view key, const std::string& message,
                         std::string_view column, int line) {
    _problems.Error(entry.name, key, message, column);
    _problems.messages.back().line = line; // the line of the cell, which may be below the first line of its row
}

void ConfigBuild::BuildTable(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table) {
    const RecordTable& record = entry.sourceRow ? entry.sourceRow() : entry.record();
    ConfigColumns columns(record, _parser);
    for (const std::string& name : table.columns.cells) {
        try {
            columns.Add(name);
        } catch (const ConfigParseError& error) {
            Report(entry, "", error.what(), name, table.columns.line);
        }
    }
    const auto beginsItem = [&](const SpreadsheetTable::Row& row) { return !KeyOf(row, record, columns).empty(); };
    for (Rows rest = table.rows; !rest.empty();) {
        const auto next = std::ranges::find_if(rest.begin() + 1, rest.end(), beginsItem);
        BuildRow(config, entry, table, columns, Rows(rest.begin(), next));
        rest = Rows(next, rest.end());
    }
}

void ConfigBuild::BuildRow(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table,
                           const ConfigColumns& columns, Rows rows) {
    const std::string key = KeyOf(rows.front(), entry.sourceRow ? entry.sourceRow() : entry.record(), columns);
    const int line = rows.front().line;
    if (key.empty()) return Report(entry, "", "the row has no key", "", line);
    _problems.RegisterRow(entry.name, key, line);
    const auto fill = [&](void* record) {
        columns.Read(rows, record,
                     [&](const SpreadsheetTable::Row& row, std::size_t column, const std::string& message) {
                         const auto& names = table.columns.cells;
                         Report(entry, key, message, column < names.size() ? names[column] : "", row.line);
                     });
    };
    try {
        const bool isNew = entry.library(config)->AddRow([&](void* row) {
            if (entry.readSourceRow)
                entry.readSourceRow(fill, row);
            else
                fill(row);
        });
        if (!isNew) Report(entry, key, "another row has the same key", "", line);
    } catch (const std::exception& error) {
        Report(entry, key, error.what(), "", line);
    }
}

// The table has one row for each member, with its name and its value.
void ConfigBuild::BuildObject(GameConfigBase& config, const ConfigEntry& entry, const SpreadsheetTable& table) {
    if (table.columns.Cell(0) != "Name" || table.columns.Cell(1) != "Value")
        Report(entry, "", "the first columns must be Name and Value", "", table.columns.line);
    std::set<std::string> names;
    for (const SpreadsheetTable::Row& row : table.rows) {
        const std::string name(row.Cell(0));
        const bool addsElement = name.find("[]") != name.npos;
        _problems.RegisterRow(entry.name, name.substr(0, name.find_first_of(".[")), row.line);
        if (!name.empty() && !addsElement && !names.insert(name).second)
            Report(entry, "", "another row has the same name", name, row.line);
        const auto report = [&](const auto&, std::size_t, const std::string& message) {
            Report(entry, "", message, name, row.line);
        };
        try {
            ConfigColumns columns(entry.record(), _parser);
            columns.Add(name);
            const SpreadsheetTable::Row value{row.line, {row.cells.begin() + 1, row.cells.end()}};
            if (value.IsBlank() && columns.NeedsValue(0)) report(row, 0, "the value is missing");
            columns.Read(std::span(&value, 1), entry.object(config), report);
        } catch (const ConfigParseError& error) {
            report(row, 0, error.what());
        }
    }
}

} // namespace vettle

#include "Platform/Backend/KeptTerms.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Record.h"
#include "Platform/Records/Table.h"

namespace vettle {

static const ConfigLibraryBase* FindLibrary(const SharedConfigBase& config, const Text& table) {
    const ConfigEntry* const entry = config.FindEntry(table.View());
    return entry ? entry->LibraryOf(config) : nullptr;
}

static const void* FindRow(const ConfigLibraryBase& library, const KeptRow& kept) {
    for (int i = 0; i < library.Count(); ++i)
        if (KeyTextOf(library.RowTable(), library.RowAt(i)) == kept.key.View()) return library.RowAt(i);
    return nullptr;
}

static std::optional<ByteArray> GetRowBytes(const SharedConfigBase& config, const KeptRow& kept) {
    const ConfigLibraryBase* const library = FindLibrary(config, kept.table);
    const void* const row = library ? FindRow(*library, kept) : nullptr;
    if (!row) return std::nullopt;
    Writer writer({});
    WriteMembers(writer, library->RowTable(), row);
    return ByteArray{Text(writer.Take())};
}

void StoreRowContents(const SharedConfigBase& terms, const SharedConfigBase& tables, EpochTime now,
                      List<KeptRow>& rows) {
    for (KeptRow& kept : rows) {
        std::optional<ByteArray> row = kept.from > now ? GetRowBytes(tables, kept) : std::nullopt;
        if (!row) row = GetRowBytes(terms, kept);
        kept.row = row.value_or(ByteArray());
    }
    rows.RemoveIf([](const KeptRow& kept) { return kept.row.IsNull(); });
}

static void RestoreRow(SharedConfigBase& config, const KeptRow& kept) {
    ConfigLibraryBase& library = *config.FindEntry(kept.table.View())->library(config);
    Reader reader(kept.row.View(), {});
    if (const void* const row = FindRow(library, kept))
        ReadMembers(reader, library.RowTable(), const_cast<void*>(row));
    else
        library.AddRow([&](void* added) { ReadMembers(reader, library.RowTable(), added); });
}

List<KeptRow> FindChangedRows(const SharedConfigBase& tables, List<KeptRow> rows, EpochTime now) {
    rows.RemoveIf([&](const KeptRow& kept) {
        const std::optional<ByteArray> row = GetRowBytes(tables, kept);
        const bool counts = (!row || kept.from <= now) && (!kept.until || now <= *kept.until);
        return !counts || !FindLibrary(tables, kept.table) || row == kept.row;
    });
    return rows;
}

static std::optional<std::string> FindRowProblem(const KeptRow& kept, const ConfigValidationResult& problems) {
    for (const ValidationMessage& problem : problems.messages)
        if (problem.sheetName == kept.table.View() && problem.configKey == kept.key.View()) return problem.message;
    return std::nullopt;
}

std::shared_ptr<const SharedConfigBase> ApplyKeptRows(const SharedConfigBase& tables, List<KeptRow> rows) {
    while (!rows.IsEmpty()) {
        const std::shared_ptr<SharedConfigBase> config = tables.Copy();
        ConfigValidationResult problems;
        for (const KeptRow& kept : rows) {
            try {
                RestoreRow(*config, kept);
            } catch (const std::exception& error) {
                problems.Error(kept.table.View(), kept.key, error.what());
            }
        }
        if (problems.ErrorCount() == 0) config->Link(problems);
        if (problems.ErrorCount() == 0) return config;
        const int count = rows.Size();
        rows.RemoveIf([&](const KeptRow& kept) {
            const std::optional<std::string> fault = FindRowProblem(kept, problems);
            if (fault)
                LogError(Format("Today's terms count for {0}, {1}, though the player has paid for others: {2}",
                                kept.table, kept.key, *fault));
            return fault.has_value();
        });
        if (rows.Size() == count) break; // no kept row causes the problems, so the tables themselves are wrong
    }
    return nullptr;
}

void KeptRow::Describe(Record<KeptRow>& record) {
    record.Member(1, "Table", &KeptRow::table);
    record.Member(2, "Key", &KeptRow::key);
    record.Member(3, "From", &KeptRow::from);
    record.Member(4, "Until", &KeptRow::until);
    record.Member(5, "Row", &KeptRow::row);
}

} // namespace vettle

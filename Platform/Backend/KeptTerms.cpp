#include "Platform/Backend/KeptTerms.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Table.h"

namespace vettle {

static ConfigLibraryBase* FindLibrary(const SharedConfigBase& config, const Text& table) {
    const ConfigEntry* const entry = config.FindEntry(table.View());
    return entry && entry->library ? entry->library(const_cast<SharedConfigBase&>(config)) : nullptr;
}

static std::optional<ByteArray> BytesOf(const SharedConfigBase& config, const KeptRow& kept) {
    const ConfigLibraryBase* const library = FindLibrary(config, kept.table);
    const void* const row = library ? library->FindRow({kept.key.View()}) : nullptr;
    if (!row) return std::nullopt;
    Writer writer({});
    WriteMembers(writer, library->RowTable(), row);
    return ByteArray{Text(writer.Take())};
}

void SaveRows(const SharedConfigBase& config, List<KeptRow>& rows) {
    for (KeptRow& kept : rows) kept.row = BytesOf(config, kept).value_or(ByteArray());
    rows.RemoveIf([](const KeptRow& kept) { return kept.row.IsNull(); });
}

static void PutBack(SharedConfigBase& config, const KeptRow& kept) {
    ConfigLibraryBase& library = *FindLibrary(config, kept.table);
    Reader reader(kept.row.View(), {});
    if (const void* const row = library.FindRow({kept.key.View()}))
        ReadMembers(reader, library.RowTable(), const_cast<void*>(row));
    else
        library.AddRow([&](void* added) { ReadMembers(reader, library.RowTable(), added); });
}

List<KeptRow> FindChanged(const SharedConfigBase& tables, List<KeptRow> rows, EpochTime now) {
    rows.RemoveIf([&](const KeptRow& kept) {
        const bool counts = kept.from <= now && (!kept.until || now <= *kept.until);
        return !counts || !FindLibrary(tables, kept.table) || BytesOf(tables, kept) == kept.row;
    });
    return rows;
}

std::shared_ptr<const SharedConfigBase> WithRows(const SharedConfigBase& tables, const List<KeptRow>& rows) {
    try {
        const std::shared_ptr<SharedConfigBase> config = tables.Copy();
        for (const KeptRow& kept : rows) PutBack(*config, kept);
        ConfigValidationResult problems;
        config->Link(problems);
        if (problems.ErrorCount() == 0) return config;
        LogError("What the player has paid for names rows that are gone, so today's terms count");
    } catch (const std::exception& error) {
        LogError(Format("What the player has paid for can't be read, so today's terms count: {0}", error.what()));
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

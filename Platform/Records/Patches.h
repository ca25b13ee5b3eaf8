// Changes to the configuration that are sent separately from it.
#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

[[noreturn]] void FailMissingGroup(Reader& reader);

// Changes to a table: rows that replace those with the same key, and rows to append.
template <class Row> struct ConfigLibraryPatch {
    List<ConfigContent<Row>> replaced = Empty;
    List<ConfigContent<Row>> appended = Empty;

    static void Describe(Record<ConfigLibraryPatch>& record) {
        const RecordTable& row = TableOf<Row>();
        record.Name(Format("ConfigLibraryPatch<{0},{1}>", NameOf(*row.Key().type), row.name));
        record.Member(1, "_replacedItemsForSerialization", &ConfigLibraryPatch::replaced).Limit(kNoLimit);
        record.Member(2, "_appendedItemsForSerialization", &ConfigLibraryPatch::appended).Limit(kNoLimit);
        record.AfterRead([](ConfigLibraryPatch& patch, Reader& reader) {
            if (patch.replaced.IsNull() || patch.appended.IsNull()) FailMissingGroup(reader);
        });
    }
};

void CopyMember(const RecordTable& table, int tag, const void* from, void* to);

// Changes to a single object. Only members with the listed tags are replaced.
template <class T> struct ConfigStructurePatch {
    Owned<T> replacementValues;
    OrderedSet<int> replacedMemberTagIds = Empty;

    void ApplyTo(T& object) const {
        for (const int tag : replacedMemberTagIds) CopyMember(TableOf<T>(), tag, &*replacementValues, &object);
    }
    static void Describe(Record<ConfigStructurePatch>& record) {
        record.Name(Format("ConfigStructurePatch<{0}>", TableOf<T>().name));
        record.Member(1, "_replacementValues", &ConfigStructurePatch::replacementValues);
        record.Member(2, "_replacedMemberTagIds", &ConfigStructurePatch::replacedMemberTagIds);
    }
};

// Alternative keys for the rows of a table.
template <class Key> struct ConfigLibraryAliasTable {
    OrderedMap<Key, Key> values;

    static void Describe(Record<ConfigLibraryAliasTable>& record) {
        record.Name(Format("ConfigLibraryAliasTable<{0}>", NameOf(*kTypeOf<Key>)));
        record.Member(1, "Values", &ConfigLibraryAliasTable::values);
    }
};

} // namespace vettle

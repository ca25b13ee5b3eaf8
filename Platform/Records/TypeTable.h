// All types that saved or sent data can hold, by name. They are found from a few: the coded classes, and those that the
// program names as its roots. Whatever a member of a known record has as its type enters by itself.
#pragma once

#include "Platform/Records/Families.h"

namespace vettle {

class TypeTable {
public:
    TypeTable(std::span<const ClassesOfFeature> classes, std::span<const ValueType* const> roots,
              std::span<const RecordTable* const> rows); // of the configuration

    const std::map<std::string, const ValueType*, std::less<>>& Types() const { return _types; }
    const std::map<std::string, const RecordTable*, std::less<>>& Records() const { return _records; }
    // Also by the short names of scalars, as in "OrderedMap<ModuleTemplateId,int>". Null if there is none.
    const ValueType* Find(std::string_view name) const;

    // Changes with any name, tag, type, flag or code.
    std::uint32_t Hash() const;

private:
    void Add(const ValueType& type);
    void Add(const RecordTable& record);

    std::map<std::string, const ValueType*, std::less<>> _types;
    std::map<std::string, const RecordTable*, std::less<>> _records;
};

} // namespace vettle

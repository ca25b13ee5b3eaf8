// All types that saved or sent data can contain, by name. The program passes the coded classes and a few roots. The
// table adds the types of their members by itself.
#pragma once

#include "Platform/Records/Families.h"
#include "Platform/Records/TypeList.h"

namespace vettle {

// The name that the table uses. "List<int>" and "int[]" both become "List<Int32>", since their bytes are the same.
std::string CanonicalName(std::string_view name);

class TypeTable {
public:
    TypeTable(std::span<const ClassesOfFeature> classes, std::span<const ValueType* const> roots,
              std::span<const RecordTable* const> rows, // rows of the configuration
              std::span<const ListedType> list = {});

    const std::map<std::string, const ValueType*, std::less<>>& Types() const { return _types; }
    const std::map<std::string, const RecordTable*, std::less<>>& Records() const { return _records; }
    const ValueType* Find(std::string_view name) const; // null if there is none

    // Changes if any name, tag, type, flag or code changes.
    std::uint32_t Hash() const;

private:
    void Add(const ValueType& type);
    void Add(const RecordTable& record);
    void AddListedBases(std::span<const ClassesOfFeature> classes, std::span<const ListedType> list);

    std::map<std::string, const ValueType*, std::less<>> _types;
    std::map<std::string, const RecordTable*, std::less<>> _records;
    std::deque<Family> _listedFamilies;
    std::deque<ValueType> _listedBases;
};

} // namespace vettle

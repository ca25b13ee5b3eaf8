#pragma once

#include "Platform/Records/TypeTable.h"

namespace vettle {

// A configuration that has every row that is asked for. Each row is empty except for its key. With it, tools and tests
// can read records without loading the real configuration.
class PlaceholderConfig : public ConfigResolver {
public:
    explicit PlaceholderConfig(const TypeTable& types, std::set<std::string> unknownKeys = {});

    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

private:
    // For each type of row: its table, or that of a derived type, and the offset of the row in a row of that table.
    std::map<std::type_index, std::pair<const RecordTable*, std::ptrdiff_t>> _tables;
    std::set<std::string> _unknownKeys;
    mutable std::map<std::pair<std::type_index, std::string>, AnyValue> _rows;
};

} // namespace vettle

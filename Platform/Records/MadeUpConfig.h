#pragma once

#include "Platform/Records/TypeTable.h"

namespace vettle {

// Has every row that is asked for, empty but for its key. It lets tools and tests read records whose configuration is
// not at hand.
class MadeUpConfig : public ConfigResolver {
public:
    explicit MadeUpConfig(const TypeTable& types, std::set<std::string> unknownKeys = {});

    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

private:
    // The table of the row, or of one that derives from it, and where the row begins there.
    std::map<std::type_index, std::pair<const RecordTable*, std::ptrdiff_t>> _tables;
    std::set<std::string> _unknownKeys;
    mutable std::map<std::pair<std::type_index, std::string>, AnyValue> _rows;
};

} // namespace vettle

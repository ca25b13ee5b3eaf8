#include "Platform/Model/ConfigLibrary.h"

#include "Platform/Records/Table.h"

namespace vettle {

ConfigLibraryBase::~ConfigLibraryBase() = default;

const void* ConfigLibraryBase::KeyIn(const RecordTable& table, const void* row) {
    return static_cast<const char*>(row) + table.Key().offset;
}

std::string KeyTextOf(const RecordTable& table, const void* row) {
    const MemberInfo& key = table.Key();
    return TextOf(*key.type, static_cast<const char*>(row) + key.offset);
}

void ConfigLibraryBase::ThrowMissing(const std::string& key) const {
    throw std::out_of_range(Format("{0} has no row '{1}'", RowTable().name, key));
}

} // namespace vettle

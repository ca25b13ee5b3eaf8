#include "Platform/Records/PlaceholderConfig.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

PlaceholderConfig::PlaceholderConfig(const TypeTable& types, std::set<std::string> unknownKeys)
    : _unknownKeys(std::move(unknownKeys)) {
    for (const auto& [name, record] : types.Records()) {
        if (record->keyOffset < 0 || !record->make) continue;
        _tables.insert_or_assign(record->type, std::pair(record, 0));
        for (const auto& [base, offset] : record->bases) _tables.try_emplace(base, record, offset);
    }
}

const void* PlaceholderConfig::FindRow(std::type_index row, const ConfigKey& key) const {
    const auto found = _tables.find(row);
    if (found == _tables.end()) return nullptr;
    const auto [table, offset] = found->second;
    const MemberInfo& member = table->Key();
    const std::string text = key.value ? TextOf(*member.type, key.value) : std::string(key.text);
    if (_unknownKeys.contains(text)) return nullptr;

    const auto [made, isNew] = _rows.try_emplace({row, text}, table->make());
    char* const address = static_cast<char*>(made->second.get());
    if (isNew && key.value)
        ReadValue(*member.type, WriteValue(*member.type, key.value, {}), address + member.offset, {});
    else if (isNew)
        ParseText(*member.type, text, address + member.offset);
    return address + offset;
}

} // namespace vettle

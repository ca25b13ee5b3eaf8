#include "Platform/Model/GameConfigBase.h"

namespace vettle {

const ConfigEntry* GameConfigBase::FindEntry(std::string_view name) const {
    const auto entries = Entries();
    const auto found = std::ranges::find(entries, name, &ConfigEntry::name);
    return found == entries.end() ? nullptr : &*found;
}

} // namespace vettle

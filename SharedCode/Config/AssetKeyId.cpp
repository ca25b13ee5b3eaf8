#include "SharedCode/Config/AssetKeyId.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Hash.h"

namespace vettle {

void AssetKeyId::Describe(Record<AssetKeyId>& record) { record.Member(1, "Value", &AssetKeyId::value); }

std::size_t AssetKeyId::Hash() const { return value.IsNull() ? 0 : HashOf(value); }

bool IsAbsentOrEmpty(const Owned<AssetKeyId>& key) { return key.IsNull() || key->value.IsEmpty(); }

std::size_t CountAssetKeyCharacters(std::string_view text) {
    constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ_";
    static const std::string others = std::string(kLetters) + "0123456789\\/.-";
    if (text.find_first_of(kLetters) != 0) return 0;
    return std::min(text.find_first_not_of(others), text.size());
}

std::string_view FindStringIdError(std::string_view text) {
    if (text.empty()) return "This field must have a value.";
    if (CountAssetKeyCharacters(text) != text.size()) return "This field may only contain a-z, A-Z, 0-9, -, and _.";
    return {};
}

} // namespace vettle

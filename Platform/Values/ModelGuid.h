#pragma once

#include "Platform/Values/Hash.h"

namespace vettle {

struct ModelGuid {
    std::uint64_t high = 0, low = 0;

    bool IsNone() const { return high == 0 && low == 0; }
    std::size_t Hash() const { return HashOf(high, low); }
    auto operator<=>(const ModelGuid&) const = default;
};

std::string ToText(const ModelGuid& guid); // 32 digits in lower case, with a dash after the 16th
std::optional<ModelGuid> ParseModelGuid(std::string_view text);

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"

namespace vettle {

// Identifies content. It detects damage and differences, but does not protect against forgery.
struct BackendContentHash {
    std::uint64_t high = 0, low = 0;

    auto operator<=>(const BackendContentHash&) const = default;
    static void Describe(Record<BackendContentHash>& record);
};

std::uint64_t Hash64(std::string_view bytes, std::uint64_t seed = 0);
BackendContentHash ContentHashOf(std::string_view bytes);
std::string ToText(const BackendContentHash& hash);

} // namespace vettle

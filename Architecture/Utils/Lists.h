#pragma once

#include "Platform/Values/Hash.h"

namespace vettle {

// -1 when there is none.
template <std::ranges::forward_range List> int FindIndex(const List& list, auto&& isWanted) {
    const auto found = std::ranges::find_if(list, isWanted);
    return found == std::ranges::end(list) ? -1
                                           : static_cast<int>(std::ranges::distance(std::ranges::begin(list), found));
}

// The same items, in whatever order.
bool AreEquivalent(const std::ranges::forward_range auto& a, const std::ranges::forward_range auto& b) {
    return std::ranges::is_permutation(a, b);
}
// Alike for equivalent lists.
std::size_t GetContentsHashCode(const std::ranges::forward_range auto& list) {
    std::size_t sum = 0;
    for (const auto& item : list) sum += HashOf(item);
    return sum;
}

} // namespace vettle

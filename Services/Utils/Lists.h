#pragma once

#include "Platform/Values/Hash.h"

namespace vettle {

// Returns -1 if there is none.
template <std::ranges::forward_range List> int FindIndex(const List& list, auto&& isWanted) {
    const auto found = std::ranges::find_if(list, isWanted);
    return found == std::ranges::end(list) ? -1
                                           : static_cast<int>(std::ranges::distance(std::ranges::begin(list), found));
}

// For an index outside the list, returns the nearest element. An empty list returns the type's default value.
template <std::ranges::random_access_range List>
std::ranges::range_value_t<List> GetElementOrLast(const List& list, int index) {
    const auto count = static_cast<int>(std::ranges::size(list));
    return count == 0 ? std::ranges::range_value_t<List>{} : std::ranges::begin(list)[std::clamp(index, 0, count - 1)];
}
// Returns the last index for any index outside the list.
int GetElementIndex(const std::ranges::sized_range auto& list, int index) {
    const auto count = static_cast<int>(std::ranges::size(list));
    return index >= 0 && index < count ? index : count - 1;
}
// Returns a position in a ring of `size` elements: -1 becomes the last one.
constexpr int Mod(int value, int size) {
    if (size == 0) return value;
    if (size == -1) return 0; // the smallest integer can't be divided by -1
    const int rest = value % size;
    return rest < 0 ? rest + size : rest;
}

// Whether both lists have the same items, in any order.
bool AreEquivalent(const std::ranges::forward_range auto& a, const std::ranges::forward_range auto& b) {
    return std::ranges::is_permutation(a, b);
}
// Equivalent lists have the same hash code.
std::size_t GetContentsHashCode(const std::ranges::forward_range auto& list) {
    std::size_t sum = 0;
    for (const auto& item : list) sum += HashOf(item);
    return sum;
}

} // namespace vettle

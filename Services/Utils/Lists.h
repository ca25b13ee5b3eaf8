#pragma once

#include "Platform/Values/Hash.h"

namespace vettle {

// -1 when there is none.
template <std::ranges::forward_range List> int FindIndex(const List& list, auto&& isWanted) {
    const auto found = std::ranges::find_if(list, isWanted);
    return found == std::ranges::end(list) ? -1
                                           : static_cast<int>(std::ranges::distance(std::ranges::begin(list), found));
}

// The nearest one for an index outside the list; the type's default when there is none at all.
template <std::ranges::random_access_range List>
std::ranges::range_value_t<List> GetElementOrLast(const List& list, int index) {
    const auto count = static_cast<int>(std::ranges::size(list));
    return count == 0 ? std::ranges::range_value_t<List>{} : std::ranges::begin(list)[std::clamp(index, 0, count - 1)];
}
// Any index outside the list becomes the last one.
int GetElementIndex(const std::ranges::sized_range auto& list, int index) {
    const auto count = static_cast<int>(std::ranges::size(list));
    return index >= 0 && index < count ? index : count - 1;
}
// Of a ring of `size` places: -1 is the last one.
constexpr int Mod(int value, int size) {
    if (size == 0) return value;
    if (size == -1) return 0; // the smallest number cannot be divided by it
    const int rest = value % size;
    return rest < 0 ? rest + size : rest;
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

#include "Platform/Values/Hash.h"

namespace vettle {

constexpr std::size_t kMaxLinearSearch = 8; // up to this size, a linear search is used

void PositionIndex::Append(std::size_t hash) {
    _hashes.push_back(Mix(hash));
    if (_hashes.size() <= kMaxLinearSearch) return;
    if (_hashes.size() * 2 > _slots.size())
        Rebuild(std::bit_ceil(_hashes.size() * 4));
    else
        Place(_hashes.size() - 1);
}

void PositionIndex::RemoveAt(int position) {
    _hashes.erase(_hashes.begin() + position);
    Rebuild(_hashes.size() <= kMaxLinearSearch ? 0 : _slots.size());
}

void PositionIndex::Clear() {
    _hashes.clear();
    _slots.clear();
}

void PositionIndex::Place(std::size_t position) {
    std::size_t slot = _hashes[position] & (_slots.size() - 1);
    while (_slots[slot] != 0) slot = (slot + 1) & (_slots.size() - 1);
    _slots[slot] = static_cast<std::uint32_t>(position + 1);
}

void PositionIndex::Rebuild(std::size_t slots) {
    _slots.assign(slots, 0);
    if (slots == 0) return;
    for (std::size_t position = 0; position < _hashes.size(); ++position) Place(position);
}

} // namespace vettle

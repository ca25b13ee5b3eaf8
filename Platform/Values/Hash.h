// Hashes of keys. A record that is used as a key combines the hashes of its members:
//     std::size_t Hash() const { return HashOf(rarity, rank); }
#pragma once

namespace vettle {

template <class T>
concept OwnHash = requires(const T& value) {
    { value.Hash() } -> std::convertible_to<std::size_t>;
};

template <class T> std::size_t HashOf(const T& value) {
    if constexpr (OwnHash<T>)
        return value.Hash();
    else
        return std::hash<T>()(value);
}

template <class First, class... Rest>
    requires(sizeof...(Rest) > 0)
std::size_t HashOf(const First& first, const Rest&... rest) {
    return HashOf(first) * 0x9E3779B97F4A7C15u ^ HashOf(rest...);
}

// Finds the positions of entries in an ordered container by their hash. The container compares the keys.
class PositionIndex {
public:
    template <class IsKey> int Find(std::size_t hash, IsKey isKey) const { // -1 if there is none
        const std::uint32_t mixed = Mix(hash);
        if (_slots.empty()) {
            for (std::size_t i = 0; i < _hashes.size(); ++i)
                if (_hashes[i] == mixed && isKey(i)) return static_cast<int>(i);
            return -1;
        }
        for (std::size_t slot = mixed; _slots[slot &= _slots.size() - 1] != 0; ++slot) {
            const std::size_t position = _slots[slot] - 1;
            if (_hashes[position] == mixed && isKey(position)) return static_cast<int>(position);
        }
        return -1;
    }
    void Append(std::size_t hash);
    void RemoveAt(int position);
    void Clear();

private:
    static std::uint32_t Mix(std::size_t hash) {
        return static_cast<std::uint32_t>((hash * 0x9E3779B97F4A7C15u) >> 32);
    }
    void Place(std::size_t position);
    void Rebuild(std::size_t slots);

    std::vector<std::uint32_t> _hashes; // of each entry
    std::vector<std::uint32_t> _slots;  // position + 1, or 0 for a free slot; empty while there are few entries
};

} // namespace vettle

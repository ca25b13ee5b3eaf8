// A map that keeps the order in which keys were added, so that client and server visit them in the same order. It may
// be null; a null map behaves like an empty one.
#pragma once

#include "Platform/Values/Hash.h"
#include "Platform/Values/Tags.h"

namespace vettle {

[[noreturn]] void ThrowDuplicateKey();
[[noreturn]] void ThrowMissingKey();

// Can be unpacked into key and value: `for (auto& [id, reward] : rewards)`. The key can't be changed.
template <class K, class V> class MapEntry {
public:
    MapEntry(K key, V value) : _key(std::move(key)), _value(std::move(value)) {}

    const K& Key() const { return _key; }
    V& Value() { return _value; }
    const V& Value() const { return _value; }

    template <std::size_t i> auto& get() {
        if constexpr (i == 0)
            return std::as_const(_key);
        else
            return _value;
    }
    template <std::size_t i> const auto& get() const {
        if constexpr (i == 0)
            return _key;
        else
            return _value;
    }
    bool operator==(const MapEntry&) const = default;

private:
    K _key;
    V _value;
};

template <class K, class V> class OrderedMap {
public:
    using Entry = MapEntry<K, V>;
    using value_type = Entry;
    using iterator = typename std::vector<Entry>::iterator;
    using const_iterator = typename std::vector<Entry>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::nullptr_t) {}
    OrderedMap(EmptyTag) : _isNull(false) {}
    OrderedMap(std::initializer_list<std::pair<K, V>> entries) : _isNull(false) {
        for (const auto& [key, value] : entries) Add(key, value);
    }

    bool IsNull() const { return _isNull; }
    bool IsEmpty() const { return _entries.empty(); }
    int Size() const { return static_cast<int>(_entries.size()); }

    iterator begin() { return _entries.begin(); }
    iterator end() { return _entries.end(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }

    bool Contains(const K& key) const { return PositionOf(key) >= 0; }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    const V* Find(const K& key) const { // null if there is none; valid until a key is added or removed
        const int position = PositionOf(key);
        return position < 0 ? nullptr : &_entries[static_cast<std::size_t>(position)].Value();
    }
    V& At(const K& key) { return const_cast<V&>(std::as_const(*this).At(key)); }
    const V& At(const K& key) const {
        const V* value = Find(key);
        if (!value) ThrowMissingKey();
        return *value;
    }

    V& operator[](const K& key) { // adds the key if it is missing
        V* value = Find(key);
        return value ? *value : Append(key, V());
    }
    V& Add(K key, V value) { // throws if the map has the key
        if (Contains(key)) ThrowDuplicateKey();
        return Append(std::move(key), std::move(value));
    }
    bool Remove(const K& key) {
        const int position = PositionOf(key);
        if (position < 0) return false;
        _entries.erase(_entries.begin() + position);
        _index.RemoveAt(position);
        return true;
    }
    template <class Predicate> int RemoveIf(Predicate matches) { // called with key and value
        const int before = Size();
        std::erase_if(_entries, [&](Entry& entry) { return matches(entry.Key(), entry.Value()); });
        if (Size() == before) return 0;
        _index.Clear();
        for (const Entry& entry : _entries) _index.Append(HashOf(entry.Key()));
        return before - Size();
    }
    void Clear() {
        _entries.clear();
        _index.Clear();
    }

    // Makes the map null if `room` is -1, otherwise empty, with memory for that many entries.
    void Reinitialize(std::ptrdiff_t room) {
        Clear();
        _isNull = room < 0;
        if (room > 0) _entries.reserve(static_cast<std::size_t>(room));
    }

    bool operator==(const OrderedMap& other) const { return _isNull == other._isNull && _entries == other._entries; }

private:
    int PositionOf(const K& key) const {
        return _index.Find(HashOf(key), [&](std::size_t position) { return _entries[position].Key() == key; });
    }
    V& Append(K key, V value) {
        _isNull = false;
        _index.Append(HashOf(key));
        return _entries.emplace_back(std::move(key), std::move(value)).Value();
    }

    std::vector<Entry> _entries;
    PositionIndex _index;
    bool _isNull = true;
};

} // namespace vettle

template <class K, class V> struct std::tuple_size<vettle::MapEntry<K, V>> : std::integral_constant<std::size_t, 2> {};
template <class K, class V> struct std::tuple_element<0, vettle::MapEntry<K, V>> {
    using type = const K;
};
template <class K, class V> struct std::tuple_element<1, vettle::MapEntry<K, V>> {
    using type = V;
};

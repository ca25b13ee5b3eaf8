// A set that keeps the order in which values were added. It may be null; a null set behaves like an empty one.
#pragma once

#include "Platform/Values/Hash.h"
#include "Platform/Values/Tags.h"

namespace vettle {

template <class T> class OrderedSet {
public:
    using value_type = T;
    using const_iterator = typename std::vector<T>::const_iterator;

    OrderedSet() = default;
    OrderedSet(std::nullptr_t) {}
    OrderedSet(EmptyTag) : _isNull(false) {}
    OrderedSet(std::initializer_list<T> values) : _isNull(false) {
        for (const T& value : values) Add(value);
    }

    bool IsNull() const { return _isNull; }
    bool IsEmpty() const { return _values.empty(); }
    int Size() const { return static_cast<int>(_values.size()); }

    const_iterator begin() const { return _values.begin(); }
    const_iterator end() const { return _values.end(); }

    bool Contains(const T& value) const { return PositionOf(value) >= 0; }
    bool Add(T value) { // false if the set has the value; its position does not change
        _isNull = false;
        if (Contains(value)) return false;
        _index.Append(HashOf(value));
        _values.push_back(std::move(value));
        return true;
    }
    bool Remove(const T& value) {
        const int position = PositionOf(value);
        if (position < 0) return false;
        _values.erase(_values.begin() + position);
        _index.RemoveAt(position);
        return true;
    }
    void Clear() {
        _values.clear();
        _index.Clear();
    }

    // Makes the set null if `room` is -1, otherwise empty, with memory for that many values.
    void Reinitialize(std::ptrdiff_t room) {
        Clear();
        _isNull = room < 0;
        if (room > 0) _values.reserve(static_cast<std::size_t>(room));
    }

    bool operator==(const OrderedSet& other) const { return _isNull == other._isNull && _values == other._values; }

private:
    int PositionOf(const T& value) const {
        return _index.Find(HashOf(value), [&](std::size_t position) { return _values[position] == value; });
    }

    std::vector<T> _values;
    PositionIndex _index;
    bool _isNull = true;
};

} // namespace vettle

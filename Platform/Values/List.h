// A list that may be null. A null list behaves like an empty one, and stops being null when an item is added.
#pragma once

#include "Platform/Values/Tags.h"

namespace vettle {

[[noreturn]] void ThrowOutOfRange(std::ptrdiff_t index, int size);

template <class T> class List {
public:
    using value_type = T;
    using iterator = typename std::vector<T>::iterator;
    using const_iterator = typename std::vector<T>::const_iterator;

    List() = default;
    List(std::nullptr_t) {}
    List(EmptyTag) : _isNull(false) {}
    List(std::initializer_list<T> items) : _items(items), _isNull(false) {}
    List(std::vector<T> items) : _items(std::move(items)), _isNull(false) {}

    bool IsNull() const { return _isNull; }
    bool IsEmpty() const { return _items.empty(); }
    int Size() const { return static_cast<int>(_items.size()); }

    T& operator[](std::ptrdiff_t index) { return _items[CheckIndex(index)]; }
    const T& operator[](std::ptrdiff_t index) const { return _items[CheckIndex(index)]; }
    T& First() { return (*this)[0]; }
    const T& First() const { return (*this)[0]; }
    T& Last() { return (*this)[Size() - 1]; }
    const T& Last() const { return (*this)[Size() - 1]; }

    iterator begin() { return _items.begin(); }
    iterator end() { return _items.end(); }
    const_iterator begin() const { return _items.begin(); }
    const_iterator end() const { return _items.end(); }
    const std::vector<T>& Items() const { return _items; }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const T& item) const { // -1 if there is none
        const auto found = std::find(begin(), end(), item);
        return found == end() ? -1 : static_cast<int>(found - begin());
    }

    T& Add(T item) {
        _isNull = false;
        return _items.emplace_back(std::move(item));
    }
    T& AddNew() {
        _isNull = false;
        return _items.emplace_back();
    }
    void AddRange(const List& more) {
        _isNull = false;
        _items.insert(_items.end(), more.begin(), more.end());
    }
    T& Insert(std::ptrdiff_t index, T item) {
        if (index != Size()) CheckIndex(index);
        _isNull = false;
        return *_items.insert(_items.begin() + index, std::move(item));
    }
    void RemoveAt(std::ptrdiff_t index) {
        _items.erase(_items.begin() + static_cast<std::ptrdiff_t>(CheckIndex(index)));
    }
    bool Remove(const T& item) { // removes the first equal item
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    template <class Predicate> int RemoveIf(Predicate matches) {
        return static_cast<int>(std::erase_if(_items, std::move(matches)));
    }
    void Clear() { _items.clear(); }
    // Makes the list null if `room` is -1, otherwise empty, with memory for that many items.
    void Reinitialize(std::ptrdiff_t room) {
        _items.clear();
        _isNull = room < 0;
        if (room > 0) _items.reserve(static_cast<std::size_t>(room));
    }

    bool operator==(const List&) const = default;

private:
    std::size_t CheckIndex(std::ptrdiff_t index) const {
        if (index < 0 || index >= Size()) ThrowOutOfRange(index, Size());
        return static_cast<std::size_t>(index);
    }

    std::vector<T> _items;
    bool _isNull = true;
};

// True if the range contains the value, or an item whose `member` equals it. C++23 has `std::ranges::contains` for
// this.
template <std::ranges::input_range Range, class Value, class Member = std::identity>
bool HasItem(Range&& range, const Value& value, Member member = {}) {
    return std::ranges::find(range, value, member) != std::ranges::end(range);
}

} // namespace vettle

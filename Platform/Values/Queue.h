// First in, first out. A queue may be null; a null queue behaves like an empty one.
#pragma once

#include "Platform/Values/List.h"

namespace vettle {

template <class T> class Queue {
public:
    using value_type = T;

    Queue() = default;
    Queue(std::nullptr_t) {}
    Queue(EmptyTag) : _items(Empty) {}

    bool IsNull() const { return _items.IsNull(); }
    bool IsEmpty() const { return _items.IsEmpty(); }
    int Size() const { return _items.Size(); }

    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }

    void Enqueue(T item) { _items.Add(std::move(item)); }
    T& AddNew() { return _items.AddNew(); }
    T& Peek() { return _items.First(); }
    const T& Peek() const { return _items.First(); }
    T Dequeue() {
        T first = std::move(_items.First());
        _items.RemoveAt(0);
        return first;
    }
    void Clear() { _items.Clear(); }
    void Reinitialize(std::ptrdiff_t room) { _items.Reinitialize(room); }

    bool operator==(const Queue&) const = default;

private:
    List<T> _items; // queues are short, so `Dequeue` may move all other items
};

} // namespace vettle

// A field of a node. When its value changes, the stage requests a new picture or a new layout.
#pragma once

namespace vettle {

enum class Change { Picture, Layout };
void NoteChange(Change change);

template <class T, Change change = Change::Picture> class Watched {
public:
    explicit Watched(T value = {}) : _value(std::move(value)) {}
    Watched& operator=(T value) {
        if (_value == value) return *this;
        _value = std::move(value);
        NoteChange(change);
        return *this;
    }

    const T& Get() const { return _value; }
    operator const T&() const { return _value; }
    operator std::string_view() const
        requires std::same_as<T, std::string>
    {
        return _value;
    }
    const T* operator->() const { return &_value; }
    const T& operator*() const { return _value; }
    friend bool operator==(const Watched& field, const auto& value) { return field._value == value; }

private:
    T _value;
};

} // namespace vettle

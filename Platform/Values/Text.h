// A text that may be null. Null behaves as empty, yet is not equal to it: the two differ in the saved bytes.
#pragma once

namespace vettle {

class Text;
template <class T>
concept PlainText = std::convertible_to<const T&, std::string_view> && !std::derived_from<T, Text>;

class Text {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* text) : _text(text), _isNull(false) {}
    Text(std::string text) : _text(std::move(text)), _isNull(false) {}
    Text(std::string_view text) : _text(text), _isNull(false) {}

    bool IsNull() const { return _isNull; }
    bool IsEmpty() const { return _text.empty(); }
    int Size() const { return static_cast<int>(_text.size()); }
    std::string_view View() const { return _text; }
    const std::string& String() const { return _text; }
    operator std::string_view() const { return _text; }

    auto operator<=>(const Text& other) const {
        return std::tie(other._isNull, _text) <=> std::tie(_isNull, other._text);
    }
    bool operator==(const Text& other) const = default;
    template <PlainText Other> bool operator==(const Other& other) const {
        return !_isNull && _text == std::string_view(other);
    }

private:
    std::string _text;
    bool _isNull = true;
};

std::ostream& operator<<(std::ostream& out, const Text& text); // for logs and tests

} // namespace vettle

template <> struct std::hash<vettle::Text> {
    std::size_t operator()(const vettle::Text& text) const { return std::hash<std::string_view>()(text.View()); }
};

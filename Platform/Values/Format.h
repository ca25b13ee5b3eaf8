// Fills the placeholders {0}, {1}, ... of a text. It never throws: a placeholder without an argument stays in the text,
// an argument without a placeholder is ignored. Translators and designers write these texts, and their mistakes must
// not close a window.
#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/StringId.h"

namespace vettle {

// A value as plain text. To format a type of your own, declare `std::string ToText(const Type&)` next to it.
class FormatArgument {
public:
    template <std::integral T> FormatArgument(T value) : _number(static_cast<std::int64_t>(value)) {
        if constexpr (std::same_as<T, bool>)
            _text = value ? "True" : "False";
        else
            _text = std::to_string(value);
    }
    FormatArgument(double value); // the shortest text from which the same number can be read
    FormatArgument(float value);
    FormatArgument(std::string_view text) : _text(text) {}
    FormatArgument(const char* text) : _text(text ? text : "") {}
    FormatArgument(const std::string& text) : _text(text) {}
    FormatArgument(const Text& text) : _text(text.View()) {}
    FormatArgument(const StringIdBase& id) : _text(id.View()) {}
    template <NamedEnum T> FormatArgument(T value) : _text(ToName(value)), _number(static_cast<std::int64_t>(value)) {}
    template <class T>
        requires(!std::is_arithmetic_v<T>) && requires(const T& value) { std::string(ToText(value)); }
    FormatArgument(const T& value) : _text(ToText(value)) {}

private:
    friend std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);
    void AppendTo(std::string& result, std::string_view style) const;

    std::string _text;
    std::optional<std::int64_t> _number; // set if the value can be padded: {0:00}, {0:D2}, {0:X4}
};

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... Arguments> std::string Format(std::string_view pattern, const Arguments&... arguments) {
    if constexpr (sizeof...(Arguments) == 0)
        return FormatAll(pattern, {});
    else
        return FormatAll(pattern, std::array<FormatArgument, sizeof...(Arguments)>{arguments...});
}

} // namespace vettle

#include "Platform/Values/Format.h"

#include "Platform/Values/ParseNumber.h"

namespace vettle {

namespace {
template <class Number> std::string ToShortestText(Number value) {
    char text[64];
    const auto end = std::to_chars(std::begin(text), std::end(text), value).ptr;
    return std::string(text, end);
}

// "00" and "D2" mean at least two digits, "X4" at least four hexadecimal digits.
struct Digits {
    std::size_t minCount = 0;
    int base = 10;
};
Digits DigitsOf(std::string_view style) {
    if (style.find_first_not_of('0') == style.npos) return {style.size()};
    Digits digits{0, style.front() == 'X' || style.front() == 'x' ? 16 : 10};
    if (style.front() == 'D' || style.front() == 'd' || digits.base == 16)
        std::from_chars(style.data() + 1, style.data() + style.size(), digits.minCount);
    digits.minCount = std::min<std::size_t>(digits.minCount, 99);
    return digits;
}

// "F2" means two decimals.
bool IsFixed(std::string_view style) { return !style.empty() && (style.front() == 'F' || style.front() == 'f'); }
std::string ToFixed(double number, std::string_view style) {
    int decimals = 2;
    std::from_chars(style.data() + 1, style.data() + style.size(), decimals);
    std::array<char, 400> text; // the largest number has 309 digits before the point
    const int length = std::snprintf(text.data(), text.size(), "%.*f", std::clamp(decimals, 0, 80), number);
    return {text.data(), static_cast<std::size_t>(length)};
}
} // namespace

FormatArgument::FormatArgument(double value) : _text(ToShortestText(value)) {}
FormatArgument::FormatArgument(float value) : _text(ToShortestText(value)) {}

void FormatArgument::AppendTo(std::string& result, std::string_view style) const {
    const std::optional<double> fraction = !_number && IsFixed(style) ? ParseNumber<double>(_text) : std::nullopt;
    if (fraction) {
        result += ToFixed(*fraction, style);
        return;
    }
    if (style.empty() || !_number) {
        result += _text;
        return;
    }
    const Digits digits = DigitsOf(style);
    char text[32];
    const bool isNegative = *_number < 0 && digits.base == 10;
    auto magnitude = static_cast<std::uint64_t>(*_number);
    if (isNegative) magnitude = 0 - magnitude;
    const auto end = std::to_chars(std::begin(text), std::end(text), magnitude, digits.base).ptr;
    const auto count = static_cast<std::size_t>(end - text);
    if (isNegative) result += '-';
    if (count < digits.minCount) result.append(digits.minCount - count, '0');
    std::transform(text, end, std::back_inserter(result),
                   [](char c) { return c >= 'a' ? static_cast<char>(c - 32) : c; });
}

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string result;
    result.reserve(pattern.size() + 16 * arguments.size());
    while (!pattern.empty()) {
        const std::size_t open = pattern.find('{');
        result += pattern.substr(0, open);
        if (open == pattern.npos) break;
        pattern.remove_prefix(open);

        const std::size_t close = pattern.find('}');
        const std::string_view place = pattern.substr(1, close == pattern.npos ? 0 : close - 1);
        std::size_t index = 0;
        const auto [end, error] = std::from_chars(place.data(), place.data() + place.size(), index);
        const std::string_view rest = place.substr(static_cast<std::size_t>(end - place.data()));
        if (error != std::errc() || index >= arguments.size() || !(rest.empty() || rest.front() == ':')) {
            result += '{'; // not a placeholder, so the text keeps it
            pattern.remove_prefix(1);
            continue;
        }
        arguments[index].AppendTo(result, rest.substr(std::min<std::size_t>(rest.size(), 1)));
        pattern.remove_prefix(close + 1);
    }
    return result;
}

} // namespace vettle

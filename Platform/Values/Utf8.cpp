#include "Platform/Values/Utf8.h"

namespace vettle {
namespace {

// The number of bytes of the first character; 0 if it is not valid.
std::size_t SequenceLength(std::string_view text) {
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<std::uint8_t>(text[i]) : 0u; };
    const auto follows = [&](std::size_t i) { return (byte(i) & 0xC0) == 0x80; };
    const unsigned first = byte(0), second = byte(1);
    if (first < 0x80) return 1;
    if (first < 0xC2 || !follows(1)) return 0; // a continuation byte, or a form that is longer than necessary
    if (first < 0xE0) return 2;
    if (first < 0xF0) {
        const bool isOverlong = first == 0xE0 && second < 0xA0, isSurrogate = first == 0xED && second >= 0xA0;
        return isOverlong || isSurrogate || !follows(2) ? 0 : 3;
    }
    const bool isOverlong = first == 0xF0 && second < 0x90, isTooLarge = first == 0xF4 && second >= 0x90;
    return first > 0xF4 || isOverlong || isTooLarge || !follows(2) || !follows(3) ? 0 : 4;
}

bool IsAscii(std::string_view text) { // checks eight bytes at a time; the last eight may overlap those before
    constexpr std::uint64_t kHighBits = 0x8080808080808080u;
    const auto eightAt = [&](std::size_t at) {
        std::uint64_t eight;
        std::memcpy(&eight, text.data() + at, 8);
        return eight;
    };
    std::uint64_t bits = 0;
    if (text.size() < 8) {
        for (const char c : text) bits |= static_cast<std::uint64_t>(c);
        return (bits & kHighBits) == 0;
    }
    for (std::size_t at = 0; at + 8 < text.size(); at += 8) bits |= eightAt(at);
    return ((bits | eightAt(text.size() - 8)) & kHighBits) == 0;
}

} // namespace

bool IsUtf8(std::string_view text) {
    if (IsAscii(text)) return true;
    while (!text.empty()) {
        const std::size_t length = SequenceLength(text);
        if (length == 0) return false;
        text.remove_prefix(length);
    }
    return true;
}

std::u32string FromUtf8(std::string_view text) {
    std::u32string letters;
    for (std::size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i++]);
        const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
        char32_t letter = more == 0 ? first : first & (0x3f >> more);
        bool isWhole = first < 0x80 || more > 0;
        for (int k = 0; k < more && isWhole; ++k) {
            isWhole = i < text.size() && (text[i] & 0xc0) == 0x80;
            if (isWhole) letter = letter << 6 | (text[i++] & 0x3f);
        }
        letters += isWhole && letter < 0x110000 ? letter : U'\ufffd';
    }
    return letters;
}

int CountLetters(std::string_view text) { return static_cast<int>(std::ranges::count_if(text, StartsLetter)); }

std::string FirstLetters(std::string_view text, int count) {
    std::size_t end = 0;
    while (end < text.size() && (!StartsLetter(text[end]) || count-- > 0)) ++end;
    return std::string(text.substr(0, end));
}

} // namespace vettle

// For ASCII letters. The language of the machine makes no difference.
#pragma once

namespace vettle {

constexpr char ToLower(char c) { return 'A' <= c && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

constexpr bool IsDigit(char c) { return '0' <= c && c <= '9'; }

inline std::string ToLower(std::string text) {
    for (char& letter : text) letter = ToLower(letter);
    return text;
}

} // namespace vettle

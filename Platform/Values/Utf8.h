#pragma once

namespace vettle {

bool IsUtf8(std::string_view text); // false also for overlong forms and surrogates

std::u32string FromUtf8(std::string_view text); // each invalid part becomes U+FFFD

// A letter has one to four bytes.
constexpr bool StartsLetter(char byte) { return (byte & 0xC0) != 0x80; }
int CountLetters(std::string_view text);
std::string FirstLetters(std::string_view text, int count);

} // namespace vettle

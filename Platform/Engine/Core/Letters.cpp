#include "Platform/Engine/Core/Letters.h"

#include "Platform/Values/Utf8.h"

#include <locale.h>
#include <wctype.h>

namespace vettle {

static char32_t ToUpper(char32_t letter) {
    static const locale_t kUnicode = ::newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    const auto plain = static_cast<wint_t>(letter);
    return static_cast<char32_t>(kUnicode ? ::towupper_l(plain, kUnicode) : ::towupper(plain));
}

static std::u32string ToUpperLetters(std::string_view text) {
    std::u32string letters = FromUtf8(text);
    for (char32_t& letter : letters) letter = ToUpper(letter);
    return letters;
}

static void Append(std::string& text, char32_t letter) {
    const int following = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
    constexpr std::array kFirst{0x00, 0xC0, 0xE0, 0xF0};
    text += static_cast<char>(kFirst[static_cast<std::size_t>(following)] | (letter >> (6 * following)));
    for (int left = following - 1; left >= 0; --left) text += static_cast<char>(0x80 | ((letter >> (6 * left)) & 0x3F));
}

std::string ToUpper(std::string_view text) {
    std::string upper;
    for (const char32_t letter : ToUpperLetters(text)) Append(upper, letter);
    return upper;
}

int CompareIgnoringCase(std::string_view a, std::string_view b) { return ToUpperLetters(a).compare(ToUpperLetters(b)); }

} // namespace vettle

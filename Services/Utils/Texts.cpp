#include "Services/Utils/Texts.h"

#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {

static bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

bool AreEqualIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, [](char one, char other) { return ToLower(one) == ToLower(other); });
}

std::string ToSpacedUppercase(std::string_view text) {
    std::string spaced;
    for (const char c : text) {
        if (ToLower(c) != c) spaced += ' ';
        spaced += c;
    }
    return spaced.substr(std::min(spaced.find_first_not_of(' '), spaced.size()));
}

std::string RemoveWhitespaces(std::string text) {
    std::erase_if(text, IsSpace);
    return text;
}

std::string GetTimeFromSeconds(int time) {
    if (time >= 86400) return Format("{0:00}:{1:00}h", time / 86400, time / 3600 % 24);
    if (time >= 3600) return Format("{0:00}:{1:00}m", time / 3600, time / 60 % 60);
    return Format("{0:00}:{1:00}s", time / 60, time % 60);
}

std::string ConvertSecondsToTimer(int seconds) {
    return Format("{0:D2}d {1:D2}h {2:D2}m {3:D2}s", seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60,
                  seconds % 60);
}

} // namespace vettle

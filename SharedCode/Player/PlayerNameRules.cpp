#include "SharedCode/Player/PlayerNameRules.h"

#include "Platform/Values/Utf8.h"

namespace vettle {

bool ValidatePlayerName(std::string_view name) {
    const int length = CountLetters(name);
    if (length < kMinPlayerNameLength || length > kMaxPlayerNameLength) return false;
    const auto isControl = [](char byte) { return (byte >= 0 && byte < ' ') || byte == '\x7F'; };
    const bool hasTag = name.find('>', name.find('<')) != name.npos;
    return !hasTag && std::ranges::none_of(name, isControl) && name.front() != ' ' && name.back() != ' ';
}

} // namespace vettle

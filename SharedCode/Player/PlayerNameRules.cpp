#include "SharedCode/Player/PlayerNameRules.h"

namespace vettle {

bool ValidatePlayerName(std::string_view name) {
    const auto isContinuation = [](char byte) { return (byte & 0xC0) == 0x80; };
    const auto length = std::ssize(name) - std::ranges::count_if(name, isContinuation);
    if (length < kMinPlayerNameLength || length > kMaxPlayerNameLength) return false;
    const auto isControl = [](char byte) { return (byte >= 0 && byte < ' ') || byte == '\x7F'; };
    return std::ranges::none_of(name, isControl) && name.front() != ' ' && name.back() != ' ';
}

} // namespace vettle

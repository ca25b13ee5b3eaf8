#include "Architecture/Utils/Chance.h"

namespace vettle {

std::string GetRandomString(int length) {
    static constexpr std::string_view kCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    std::string text;
    for (int i = 0; i < length; ++i) text += GetRandomElement(kCharacters);
    return text;
}

} // namespace vettle

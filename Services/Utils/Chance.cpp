#include "Services/Utils/Chance.h"

namespace vettle {

std::string GetRandomString(int length, std::string_view characters) {
    std::string text;
    for (int i = 0; i < length; ++i) text += GetRandomElement(characters);
    return text;
}

} // namespace vettle

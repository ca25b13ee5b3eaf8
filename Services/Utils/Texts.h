#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/ParseNumber.h"

namespace vettle {

bool AreEqualIgnoringCase(std::string_view a, std::string_view b); // only ignores the case of ASCII letters

// Returns the value with this name, ignoring upper and lower case. Throws if there is none.
template <NamedEnum E> E ParseEnum(std::string_view name) {
    for (const EnumNames::Entry& entry : NamesOf(E()).entries)
        if (AreEqualIgnoringCase(entry.name, name)) return static_cast<E>(entry.value);
    throw std::invalid_argument("there is no " + std::string(NamesOf(E()).type) + " " + std::string(name));
}

// Return `otherwise` if the text is not a number.
inline int Parse_Int(std::string_view text, int otherwise = -1) { return ParseNumber<int>(text).value_or(otherwise); }
inline float Parse_Float(std::string_view text, float otherwise) {
    return ParseNumber<float>(text).value_or(otherwise);
}

std::string ToSpacedUppercase(std::string_view text); // "PrintKey" becomes "Print Key"
std::string RemoveWhitespaces(std::string text);

std::string GetTimeFromSeconds(int time);       // the two largest units: a day and an hour are "01:01h"
std::string ConvertSecondsToTimer(int seconds); // "01d 01h 01m 01s"

} // namespace vettle

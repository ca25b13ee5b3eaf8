// Upper case and comparison for any script, independent of the culture. Texts are UTF-8.
#pragma once

namespace vettle {

std::string ToUpper(std::string_view text);
// Negative if `a` comes first, 0 if the texts are equal, as "Über" and "über" are.
int CompareIgnoringCase(std::string_view a, std::string_view b);

} // namespace vettle

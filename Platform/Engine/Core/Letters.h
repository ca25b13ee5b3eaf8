// Upper and lower case of any script, the same in every culture. Texts are UTF-8.
#pragma once

namespace vettle {

std::string ToUpper(std::string_view text);
// Negative when `a` comes first. "Über" and "über" are equal.
int CompareIgnoringCase(std::string_view a, std::string_view b);

} // namespace vettle

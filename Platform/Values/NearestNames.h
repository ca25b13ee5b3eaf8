// For errors about a name that does not exist.
#pragma once

namespace vettle {

// "; did you mean ...?" with up to three of the names, or nothing.
std::string NearestNames(std::string_view name, std::vector<std::string> names);

bool IsMisprint(std::string_view name, std::string_view other); // up to two letters, and not most of them

// The same where the code holds all names: what is no misprint of one of them is more than a word.
std::string NearestNamesInCode(std::string_view name, const std::vector<std::string>& names);

} // namespace vettle

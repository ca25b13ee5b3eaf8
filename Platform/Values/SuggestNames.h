// Suggestions for errors about a name that does not exist.
#pragma once

namespace vettle {

// Returns "; did you mean ...?" with up to three of the names, or an empty text if there are no names.
std::string SuggestNames(std::string_view name, std::vector<std::string> names);

// At most two letters differ, and at most a third of the name.
bool IsMisprint(std::string_view name, std::string_view other);

// For names that are defined in code. If `name` is not a misprint of one of them, the text adds that a new name needs
// code.
std::string SuggestNamesFromCode(std::string_view name, const std::vector<std::string>& names);

} // namespace vettle

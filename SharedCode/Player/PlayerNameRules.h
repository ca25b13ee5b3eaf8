#pragma once

namespace vettle {

inline constexpr int kMinPlayerNameLength = 3, kMaxPlayerNameLength = 20; // in characters

// Returns false for a wrong length, for control characters, for a blank at the start or the end, and for a tag such as
// <size=99>, which would change each label that shows the name.
bool ValidatePlayerName(std::string_view name);

} // namespace vettle

#pragma once

namespace vettle {

inline constexpr int kMinPlayerNameLength = 3, kMaxPlayerNameLength = 20; // in characters

// Returns false for a wrong length, for control characters, and for a blank at the start or the end.
bool ValidatePlayerName(std::string_view name);

} // namespace vettle

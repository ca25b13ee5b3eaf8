#pragma once

namespace vettle {

inline constexpr int kMinPlayerNameLength = 3, kMaxPlayerNameLength = 20; // in characters

bool ValidatePlayerName(std::string_view name); // false, too, if it holds control characters or begins or ends blank

} // namespace vettle

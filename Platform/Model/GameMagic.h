#pragma once

namespace vettle {

inline constexpr std::string_view kGameMagic = "VTLX"; // the first bytes of every file of this game

} // namespace vettle

#pragma once

namespace vettle {

inline constexpr std::string_view kGameMagic = "VTLX"; // the first bytes of whatever belongs to this game

} // namespace vettle

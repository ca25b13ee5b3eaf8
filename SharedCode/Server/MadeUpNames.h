#pragma once

namespace vettle {

// Returns a name as players choose them. The same seed gives the same name.
std::string InventPlayerName(std::uint64_t seed);

} // namespace vettle

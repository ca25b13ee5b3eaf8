#pragma once

namespace vettle {

// As players choose them. The same for the same number.
std::string MakeUpPlayerName(std::uint64_t seed);

} // namespace vettle

#pragma once

namespace vettle {

// Keys of texts that the code names. None where the game was delivered without its sources.
std::set<std::string> TextsNamedByCode();

} // namespace vettle

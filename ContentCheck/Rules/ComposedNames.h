#pragma once

namespace vettle {

struct Language;

// Names that the game puts together with a word of a few: "Reveal" and a rarity. No file names them whole.
std::vector<std::string> FindMissingNames(const Language& english);

} // namespace vettle

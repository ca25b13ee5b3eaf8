#pragma once

namespace vettle {

struct Language;

// Finds missing names that the code composes, such as "Reveal" and a rarity. The code contains only their beginning.
std::vector<std::string> FindMissingComposedNames(const Language& english);

} // namespace vettle

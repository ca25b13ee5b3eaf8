#pragma once

namespace vettle {

struct Language;

// What the code asks for that has no text: a misprint in either of them. Nothing where the game was delivered
// without its sources.
std::vector<std::string> FindTextsMissingInCode(const Language& english);

} // namespace vettle

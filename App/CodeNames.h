#pragma once

namespace vettle {

struct Language;

// What the code asks for and Content lacks: texts, pictures, timelines, rows of Content/Data. A misprint in either of
// them. Nothing where the game was delivered without its sources.
std::vector<std::string> FindNamesMissingInContent(const Language& english);

} // namespace vettle

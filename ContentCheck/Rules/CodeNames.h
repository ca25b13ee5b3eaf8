#pragma once

namespace vettle {

struct Language;

struct MissingNames {
    std::vector<std::string> problems;
    std::vector<std::string> notes; // words that may be no names
};

// What the code asks for and Content lacks: texts, pictures, timelines, rows of Content/Data. A misprint in either of
// them. Nothing where the game was delivered without its sources.
MissingNames FindNamesMissingInContent(const Language& english);

} // namespace vettle

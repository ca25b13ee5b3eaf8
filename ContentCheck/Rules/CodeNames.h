#pragma once

namespace vettle {

struct Language;

struct MissingNames {
    std::vector<std::string> problems;
    std::vector<std::string> notes; // less certain: the word is possibly not a name
};

// Finds names that the code uses and Content lacks, often because either is misspelt: texts, pictures, timelines, rows
// of Content/Data. Finds nothing if the game was delivered without its sources.
MissingNames FindNamesMissingInContent(const Language& english);

} // namespace vettle

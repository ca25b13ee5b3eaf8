#pragma once

namespace vettle {

class SharedGameConfig;

std::vector<std::string> FindUnreadableFiles(); // also finds those that the game does not read at its start
// Finds misspelt names, impossible numbers and repeated entries in the JSON files of Content's folders.
void CheckAllWords(std::vector<std::string>& problems);
// Content/StorePrices.json, which the simulated store reads, must name the same products as the tables.
void CheckStore(const SharedGameConfig& config, std::vector<std::string>& problems);
void CheckSettings(std::vector<std::string>& problems); // files that the game reads only when they are needed

} // namespace vettle

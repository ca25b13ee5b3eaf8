#pragma once

namespace vettle {

// What the crew is busy with while the game loads.
std::vector<std::string> GetLoadingPhrases();

} // namespace vettle

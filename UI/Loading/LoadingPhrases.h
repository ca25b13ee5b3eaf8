#pragma once

namespace vettle {

// Phrases about the crew's work, for the loading screen.
std::vector<std::string> GetLoadingPhrases();

} // namespace vettle

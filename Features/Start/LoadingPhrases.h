#pragma once

namespace vettle {

class LocalizationService;

// What the crew is busy with while the game loads.
std::vector<std::string> GetLoadingPhrases(const LocalizationService& localization);

} // namespace vettle

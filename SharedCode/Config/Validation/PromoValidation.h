// Checks how offers and live events are promoted.
#pragma once

#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {

class ConfigValidationResult;

// Checks the offers, the first-purchase bonuses and the fatigue groups of the configuration.
void ValidatePromotions(const SharedGameConfig& config, ConfigValidationResult& problems);

struct PromoProblem {
    std::string message;
    std::string field; // the faulty member

    bool operator==(const PromoProblem&) const = default;
};
// `name` is the name of the settings in the messages.
std::vector<PromoProblem> FindProblems(const PromoAutoShowSettings& settings, const std::string& name);
std::vector<PromoProblem> FindProblems(const TLEPromoAutoShowSettings& settings, const std::string& name,
                                       const SharedGameConfig& config);
std::vector<PromoProblem> FindProblems(const PromoEntrySettings& settings, const std::string& name);

} // namespace vettle

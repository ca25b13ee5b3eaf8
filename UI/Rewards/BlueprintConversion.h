#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Values/Text.h"

namespace vettle {

class RewardItemView;
class RewardItemViewBase;

struct ConvertedBlueprint {
    Handle<RewardItemView> cell;
    int scrapDust = 0;
};

// Blueprints for which the player has a rule become scrap dust as soon as a reward screen shows them. One action
// converts them all, even if the player leaves the screen. If the same news are shown again, the blueprints only look
// converted, and the player keeps all others.
std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells, const Text& newsId);
// And this is how it looks: each sheet is ground, and its dust lies there.
Task<> ShowConversionAsync(std::vector<ConvertedBlueprint> converted);

} // namespace vettle

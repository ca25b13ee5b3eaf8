#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

class RewardItemView;
class RewardItemViewBase;

struct ConvertedBlueprint {
    Handle<RewardItemView> cell;
    int scrapDust = 0;
};

// Blueprints for which the player has a rule become scrap dust as soon as a reward screen shows them. One action
// converts them all, whether somebody watches or not.
std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells);
// And this is how it looks: each sheet is ground, and its dust lies there.
Task<> ShowConversionAsync(std::vector<ConvertedBlueprint> converted);

} // namespace vettle

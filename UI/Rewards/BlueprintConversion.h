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
// converts them all, whether somebody watches or not. Those that `news` has brought are converted when they are shown
// first; told again, they only look so, and others that the player has stay his.
std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells, const Text& news);
// And this is how it looks: each sheet is ground, and its dust lies there.
Task<> ShowConversionAsync(std::vector<ConvertedBlueprint> converted);

} // namespace vettle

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

// Converts blueprints into scrap dust when a reward screen shows them, if the player has a rule for them. One action
// converts them all, even if the player leaves the screen. If the same news are shown again, the blueprints only look
// converted, and the player keeps all others. With `keepsNew`, the rules do not count, but earlier conversions are
// still shown.
std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells, const Text& newsId,
                                                  bool keepsNew);
// Shows the conversion: each blueprint disappears, and its dust appears in its place.
Task<> ShowConversionAsync(std::vector<ConvertedBlueprint> converted);

} // namespace vettle

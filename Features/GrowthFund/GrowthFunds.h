// The growth funds that the player can see, their look, and the mode in which the player makes progress.
#pragma once

#include "Services/Offers/PaidStaticData.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"

namespace vettle {

bool IsModeUnlocked(const Poly<GrowthFundModeLink>& mode, const PlayerModel& player);
std::vector<const GrowthFundConfig*> GetVisibleFunds(const PlayerModel& player); // the highest priority first
// Returns null if there is no such fund, or no player.
const GrowthFundConfig* FindFund(const GrowthFundId& id);
// Returns none and logs an error if the fund's look can't be loaded.
std::optional<GrowthFundStaticData> FindFundLook(const GrowthFundConfig& fund);

std::string GetLocalizedName(const Poly<GrowthFundModeLink>& mode);
void RedirectTo(const Poly<GrowthFundModeLink>& mode); // closes the shop and opens the mode

} // namespace vettle

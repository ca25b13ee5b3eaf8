// Which growth funds the player is offered, how they look, and where he goes on for them.
#pragma once

#include "Services/Offers/PaidStaticData.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"

namespace vettle {

bool IsModeUnlocked(const Poly<GrowthFundModeLink>& mode, const PlayerModel& player);
std::vector<const GrowthFundConfig*> GetVisibleFunds(PlayerModel& player);      // the most important first
const GrowthFundConfig* FindFund(const GrowthFundId& id);                       // null if there is none, or no player
std::optional<GrowthFundStaticData> FindFundLook(const GrowthFundConfig& fund); // none, and a word in the log

std::string GetLocalizedName(const Poly<GrowthFundModeLink>& mode);
void RedirectTo(const Poly<GrowthFundModeLink>& mode); // closes the shop

} // namespace vettle

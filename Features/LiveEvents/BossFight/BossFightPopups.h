#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"
#include "Services/Player/NewsService.h"

namespace vettle {

class BossFightEventController;

Task<> WelcomeToBossFightAsync(ModelGuid eventId);        // with the workshop in front
std::optional<Task<>> TryEndBossFight(ModelGuid eventId); // none: that was refused, and comes another time
void ShowBossFightInfo(bool isFirst);                     // how it is played; before all other pop-ups, or after them

NewsService::PurchasePresenter MakeBossFightPremiumPresenter();
bool CanBuyBossFightPremium();                       // of the event that is chosen
List<Poly<PlayerReward>> GetWaitingPremiumRewards(); // that he would get at once
// Offers the premium rewards, and shows those that the purchase has brought. Ends when the player has gone on.
Task<> OfferBossFightPremiumAsync(std::string previousScreen);

} // namespace vettle

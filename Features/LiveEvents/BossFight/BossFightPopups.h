#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"
#include "Services/Player/NewsService.h"

namespace vettle {

Task<> WelcomeToBossFightAsync(ModelGuid eventId); // opens over the workshop
// no value: the action was refused, and the workshop tries again later
std::optional<Task<>> TryEndBossFight(ModelGuid eventId);
void ShowBossFightInfo(bool isFirst); // the rules; isFirst: before all other pop-ups

NewsService::PurchasePresenter MakeBossFightPremiumPresenter();
bool CanBuyBossFightPremium();                       // of the selected event
List<Poly<PlayerReward>> GetWaitingPremiumRewards(); // the rewards that the player would get at once
// Offers the premium and shows the rewards of the purchase. Ends when the player has closed them.
Task<> OfferBossFightPremiumAsync(std::string previousScreen);

} // namespace vettle

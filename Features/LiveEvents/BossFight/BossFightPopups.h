#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

class BossFightEventController;

void ShowBossFightWelcome(ModelGuid eventId); // with the workshop in front
void ShowBossFightEnd(ModelGuid eventId);
void ShowBossFightInfo(bool isFirst); // how it is played; before all other pop-ups, or after them

bool CanBuyBossFightPremium(); // of the event that is chosen
// Offers the premium rewards, and shows those that the purchase has brought. Ends when the player has gone on.
Task<> OfferBossFightPremiumAsync(std::string previousScreen);

} // namespace vettle

#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

// One draw from a chest: from the fabricator, or from an event's machine.
struct ChestDrop {
    GachaChestDropType type{}; // `DropX2` is the large draw
    ModelGuid event = {};      // empty: the fabricator
};

int CountParts(const ChestDrop& drop); // the number of parts in the draw
// Null if the event is over, unless the player still has enough keys.
std::optional<MetaResourcePrice> PriceOf(const ChestDrop& drop);
// Returns true if the player can pay. If keys are missing, it first asks the player to get them. False: the player
// refused, or has read the reason.
Task<bool> AskForKeysAsync(ChestDrop drop);
void RequestAnotherDrop(const ChestDrop& drop); // asks the shop, which shows the chest, for another draw

} // namespace vettle

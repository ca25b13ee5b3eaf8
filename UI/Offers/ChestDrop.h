#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

// What comes out of a chest at once: of the fabricator, or of an event's machine.
struct ChestDrop {
    GachaChestDropType type{}; // `DropX2` is the large one
    ModelGuid event = {};      // none: the fabricator
};

int CountParts(const ChestDrop& drop); // that it brings
// None once its event is over, but for who has the keys.
std::optional<MetaResourcePrice> PriceOf(const ChestDrop& drop);
// True when the player can pay for it, if need be after he was asked for what he lacks. Else he knows why.
Task<bool> AskForKeysAsync(ChestDrop drop);
void DropAgain(const ChestDrop& drop); // tells the shop, where its chest stands

} // namespace vettle

#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Values/List.h"

namespace vettle {

class PlayerModelBase;
struct DivisionModelBase;

// Finds the rows of the configuration whose old terms the player keeps, because the player has paid for something that
// is not over, or has earned something that is not claimed yet. `division` is null if the player is in none.
List<KeptRow> FindKeptRows(const PlayerModelBase& player, const DivisionModelBase* division);

} // namespace vettle

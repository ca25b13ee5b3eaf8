#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Values/List.h"

namespace vettle {

class PlayerModelBase;
struct DivisionModelBase;

// By which the player has paid for something that isn't over, or earned what he hasn't got yet.
List<KeptRow> FindKeptRows(PlayerModelBase& player, const DivisionModelBase* division); // null outside of one

} // namespace vettle

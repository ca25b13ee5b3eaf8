#pragma once

#include "Services/StaticData/StaticDataFiles.h"

namespace vettle {

class Catalogue;

// The static data of the game, as Content/Data has it.
std::shared_ptr<StaticDataFiles> ReadGameData();
// Under the name of its kind, "ColorStaticData"; where there are several records, that is the
// whole table, and each of them is "ModuleStaticData/head_scrap".
void AddGameData(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files);

} // namespace vettle

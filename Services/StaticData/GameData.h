#pragma once

#include "Services/StaticData/StaticDataFiles.h"

namespace vettle {

class Catalogue;
struct RecordTable;

// The static data of the game, as Content/Data has it.
std::shared_ptr<StaticDataFiles> ReadGameData();
// Under the name of its kind, "ColorStaticData"; where there are several records, that is the
// whole table, and each of them is "ModuleStaticData/head_scrap".
void AddGameData(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files);

std::vector<const RecordTable*> SingleGameRecords(); // the kinds whose file holds one

} // namespace vettle

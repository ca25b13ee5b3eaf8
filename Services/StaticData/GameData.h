#pragma once

#include "Services/StaticData/StaticDataFiles.h"

namespace vettle {

class Catalogue;
struct RecordTable;

// Reads the game's static data from Content/Data.
std::shared_ptr<StaticDataFiles> ReadGameData();
// Adds each record under the name of its type, such as "ColorStaticData". If a type has several records, that key
// returns the whole table, and each record has its own key, such as "ModuleStaticData/head_scrap".
void AddGameData(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files);

std::vector<const RecordTable*> SingleGameRecords(); // the types with a single record

} // namespace vettle

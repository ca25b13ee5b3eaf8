#include "SharedCode/Robots/SquadData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void SquadSaveData::Describe(Record<SquadSaveData>& record) { record.Member(1, "robots", &SquadSaveData::robots); }

void SquadData::Describe(Record<SquadData>& record) { record.Member(1, "squads", &SquadData::squads); }

} // namespace vettle

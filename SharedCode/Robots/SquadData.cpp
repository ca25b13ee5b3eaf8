#include "SharedCode/Robots/SquadData.h"

#include "Platform/Records/Record.h"

namespace vettle {

int SquadSaveData::ClearRobot(const Text& robotId) {
    int cleared = 0;
    for (Text& position : robots) {
        if (position != robotId) continue;
        position = "";
        ++cleared;
    }
    return cleared;
}

bool SquadSaveData::CheckIsSquadValid() const {
    return std::ranges::any_of(robots, [](const Text& position) { return !position.IsNull(); });
}

void SquadSaveData::Describe(Record<SquadSaveData>& record) { record.Member(1, "robots", &SquadSaveData::robots); }

void SquadData::Describe(Record<SquadData>& record) { record.Member(1, "squads", &SquadData::squads); }

} // namespace vettle

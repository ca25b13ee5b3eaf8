#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

// Robots that fight together, by position. A position is null until it is first filled, and "" after it was cleared.
struct SquadSaveData {
    List<Text> robots{Text(), Text(), Text()};

    void SetRobot(int position, Text robotId) { robots[position] = std::move(robotId); }
    int ClearRobot(const Text& robotId); // returns the number of cleared positions
    bool CheckIsSquadValid() const;      // a cleared position counts as filled

    static void Describe(Record<SquadSaveData>& record);
};

struct SquadData {
    List<Owned<SquadSaveData>> squads = Empty;

    SquadSaveData* TryGetSquad(int index) { // null if there is no such squad
        return index >= 0 && index < squads.Size() ? &*squads[index] : nullptr;
    }
    const SquadSaveData* TryGetSquad(int index) const {
        return index >= 0 && index < squads.Size() ? &*squads[index] : nullptr;
    }

    static void Describe(Record<SquadData>& record);
};

} // namespace vettle

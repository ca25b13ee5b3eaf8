#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

// Robots that fight together, by position. A position is null until it is first filled, and "" when it was cleared.
struct SquadSaveData {
    static constexpr int MaxRobotsPerSquad = 3;

    List<Text> robots{Text(), Text(), Text()};

    void SetRobot(int position, Text robotId) { robots[position] = std::move(robotId); }
    int ClearRobot(const Text& robotId); // returns how many positions had it
    bool CheckIsSquadValid() const;      // a cleared position counts as a filled one

    static void Describe(Record<SquadSaveData>& record);
};

struct SquadData {
    List<Owned<SquadSaveData>> squads = Empty;

    SquadSaveData* TryGetSquad(int index) { // null if there are fewer
        return index >= 0 && index < squads.Size() ? &*squads[index] : nullptr;
    }

    static void Describe(Record<SquadData>& record);
};

} // namespace vettle

#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct SquadSaveData {
    List<Text> robots{Text(), Text(), Text()};

    static void Describe(Record<SquadSaveData>& record);
};

struct SquadData {
    List<Owned<SquadSaveData>> squads = Empty;

    static void Describe(Record<SquadData>& record);
};

} // namespace vettle

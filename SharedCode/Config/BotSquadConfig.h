#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct PlayerFullSquadArtifactData;
struct PlayerFullSquadModuleData;

struct BotRobotConfig {
    Text name;
    List<Owned<PlayerFullSquadModuleData>> modules;
    List<Owned<PlayerFullSquadArtifactData>> artifacts = Empty;

    static void Describe(Record<BotRobotConfig>& record);
};

struct BotSquadConfig {
    BotSquadId squadId;
    int squadPower = 0;
    List<Owned<BotRobotConfig>> robots;

    static void Describe(Record<BotSquadConfig>& record);
};

} // namespace vettle

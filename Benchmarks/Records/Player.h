// A player after some months: 400 modules, 400 blueprints, and 30 robots with 5 modules each.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct BenchModule {
    Text templateId;
    int level = 0;
    int rank = 0;
    Text id;
    static void Describe(Record<BenchModule>& record);
};

struct BenchBlueprint {
    Text templateId;
    int count = 0;
    static void Describe(Record<BenchBlueprint>& record);
};

struct BenchRobot {
    Text id;
    List<Text> modules;
    Text name;
    int level = 0;
    static void Describe(Record<BenchRobot>& record);
};

struct BenchPlayer {
    List<Owned<BenchModule>> modules;
    List<Owned<BenchBlueprint>> blueprints;
    List<Owned<BenchRobot>> robots;
    static void Describe(Record<BenchPlayer>& record);
};

BenchPlayer MakePlayer();

} // namespace vettle

#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct FullRobotData;
struct BattleModeConfig;

VETTLE_ENUM(ActiveBattleResolveMethod, ClientBattle = 1, SkipBattle);

struct TeamBase {
    static void Describe(Record<TeamBase>& record);
};

struct RobotsTeam : TeamBase {
    List<Owned<FullRobotData>> robots;

    static void Describe(Record<RobotsTeam>& record);
};

struct ActiveBattleBase : Polymorphic {
    Owned<RobotsTeam> userTeam = New;
    ConfigPtr<BattleModeConfig> battleModeConfig;
    bool isFinished = false;

    static void Describe(Record<ActiveBattleBase>& record);
};

struct BattleData {
    Poly<ActiveBattleBase> activeBattle;
    Owned<PcgRandom> random;

    void InitializeRandom(EpochTime now);
    void DeleteCurrentBattle() { activeBattle = nullptr; }

    static void Describe(Record<BattleData>& record);
};

} // namespace vettle

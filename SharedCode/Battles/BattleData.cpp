#include "SharedCode/Battles/BattleData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

void ActiveBattleBase::Describe(Record<ActiveBattleBase>& record) {
    record.Member(1, "UserTeam", &ActiveBattleBase::userTeam);
    record.Member(2, "BattleModeConfig", &ActiveBattleBase::battleModeConfig);
    record.Member(3, "IsFinished", &ActiveBattleBase::isFinished);
}

void BattleData::Describe(Record<BattleData>& record) {
    record.Member(1, "ActiveBattle", &BattleData::activeBattle);
    record.Member(2, "Random", &BattleData::random);
}

void BattleData::InitializeRandom(EpochTime now) { random = PcgRandom(now); }

void TeamBase::Describe(Record<TeamBase>&) {}

void RobotsTeam::Describe(Record<RobotsTeam>& record) {
    record.Code(1);
    record.Member(2, "Robots", &RobotsTeam::robots);
}

} // namespace vettle

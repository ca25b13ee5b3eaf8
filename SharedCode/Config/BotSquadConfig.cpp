#include "SharedCode/Config/BotSquadConfig.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/FullSquadData.h"

namespace vettle {

void BotRobotConfig::Describe(Record<BotRobotConfig>& record) {
    record.Member(1, "Name", &BotRobotConfig::name);
    record.Member(2, "Modules", &BotRobotConfig::modules);
    record.Member(3, "Artifacts", &BotRobotConfig::artifacts);
}

void BotSquadConfig::Describe(Record<BotSquadConfig>& record) {
    record.Member(1, "SquadId", &BotSquadConfig::squadId);
    record.Member(2, "SquadPower", &BotSquadConfig::squadPower);
    record.Member(3, "Robots", &BotSquadConfig::robots);
    record.Key(&BotSquadConfig::squadId);
}

} // namespace vettle

#include "SharedCode/Robots/RobotsData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void RobotsData::Describe(Record<RobotsData>& record) { record.Member(1, "robots", &RobotsData::robots); }

} // namespace vettle

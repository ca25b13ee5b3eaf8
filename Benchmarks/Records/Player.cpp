#include "Benchmarks/Records/Player.h"
#include "Platform/Records/Record.h"

namespace vettle {

void BenchModule::Describe(Record<BenchModule>& record) {
    record.Member(1, "templateId", &BenchModule::templateId);
    record.Member(2, "level", &BenchModule::level);
    record.Member(3, "rank", &BenchModule::rank);
    record.Member(4, "id", &BenchModule::id);
}

void BenchBlueprint::Describe(Record<BenchBlueprint>& record) {
    record.Member(1, "templateId", &BenchBlueprint::templateId);
    record.Member(2, "count", &BenchBlueprint::count);
}

void BenchRobot::Describe(Record<BenchRobot>& record) {
    record.Member(1, "id", &BenchRobot::id);
    record.Member(2, "modules", &BenchRobot::modules);
    record.Member(3, "name", &BenchRobot::name);
    record.Member(4, "level", &BenchRobot::level);
}

void BenchPlayer::Describe(Record<BenchPlayer>& record) {
    record.Member(1, "modules", &BenchPlayer::modules);
    record.Member(2, "blueprints", &BenchPlayer::blueprints);
    record.Member(3, "robots", &BenchPlayer::robots);
}

BenchPlayer MakePlayer() {
    BenchPlayer player;
    for (int i = 0; i < 400; ++i) {
        const std::string name = Format("module_scrapjaw_{0}", i);
        player.modules.Add(BenchModule{name, i % 50, i % 7, Format("m{0}", i)});
        player.blueprints.Add(BenchBlueprint{name, i * 3});
    }
    for (int i = 0; i < 30; ++i) {
        BenchRobot robot{Format("robot{0}", i), {}, Format("Robot number {0}", i), i};
        for (int j = 0; j < 5; ++j) robot.modules.Add(Format("module_scrapjaw_{0}", i + j));
        player.robots.Add(std::move(robot));
    }
    return player;
}

} // namespace vettle

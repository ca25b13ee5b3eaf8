// Compares our records with Protocol Buffers. Ours should be written as fast and read in half the time.
#include "Benchmarks/Records/Player.h"
#include "Platform/Records/Bytes.h"
#include "Records/player.pb.h"

#include <benchmark/benchmark.h>

namespace vettle {

comparison::Player ToProtocolBuffers(const BenchPlayer& player) {
    comparison::Player same;
    for (const auto& module : player.modules) {
        comparison::Module* copy = same.add_modules();
        copy->set_template_id(module->templateId.String());
        copy->set_level(module->level);
        copy->set_rank(module->rank);
        copy->set_id(module->id.String());
    }
    for (const auto& blueprint : player.blueprints) {
        comparison::Blueprint* copy = same.add_blueprints();
        copy->set_template_id(blueprint->templateId.String());
        copy->set_count(blueprint->count);
    }
    for (const auto& robot : player.robots) {
        comparison::Robot* copy = same.add_robots();
        copy->set_id(robot->id.String());
        for (const Text& module : robot->modules) copy->add_modules(module.String());
        copy->set_name(robot->name.String());
        copy->set_level(robot->level);
    }
    return same;
}

void WritePlayer(benchmark::State& state) {
    const BenchPlayer player = MakePlayer();
    for (auto _ : state) benchmark::DoNotOptimize(ToBytes(player));
}
BENCHMARK(WritePlayer);

void WritePlayerWithProtocolBuffers(benchmark::State& state) {
    const comparison::Player player = ToProtocolBuffers(MakePlayer());
    for (auto _ : state) benchmark::DoNotOptimize(player.SerializeAsString());
}
BENCHMARK(WritePlayerWithProtocolBuffers);

void ReadPlayer(benchmark::State& state) {
    const std::string bytes = ToBytes(MakePlayer());
    for (auto _ : state) benchmark::DoNotOptimize(FromBytes<BenchPlayer>(bytes));
}
BENCHMARK(ReadPlayer);

void ReadPlayerWithProtocolBuffers(benchmark::State& state) {
    const std::string bytes = ToProtocolBuffers(MakePlayer()).SerializeAsString();
    for (auto _ : state) {
        comparison::Player player;
        benchmark::DoNotOptimize(player.ParseFromString(bytes));
    }
}
BENCHMARK(ReadPlayerWithProtocolBuffers);

} // namespace vettle

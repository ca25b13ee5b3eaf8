#include "Platform/Values/PcgRandom.h"

#include "Platform/Values/EpochTime.h"

namespace vettle {

constexpr std::uint64_t kMultiplier = 6364136223846793005u, kIncrement = 1442695040888963407u;

PcgRandom::PcgRandom(std::uint64_t seed) {
    NextUInt32();
    _state += seed;
    NextUInt32();
}

PcgRandom::PcgRandom(EpochTime seed) : PcgRandom(static_cast<std::uint64_t>(seed.milliseconds)) {}

std::uint32_t PcgRandom::NextUInt32() {
    const std::uint64_t old = _state;
    _state = old * kMultiplier + kIncrement;
    return std::rotr(static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27), static_cast<int>(old >> 59));
}

int PcgRandom::NextInt() { return static_cast<int>(NextUInt32() >> 1); }

int PcgRandom::NextInt(int bound) {
    if (bound <= 0) throw std::invalid_argument("a random number was asked for below a bound that is not positive");
    return NextInt() % bound;
}

Fix64 PcgRandom::NextFix64() { return Fix64::FromRaw(NextUInt32()); }

int PcgRandom::NextIndex(std::span<const int> weights) {
    int chosen = -1, total = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] < 1) {
            NextUInt32();
            continue;
        }
        if (__builtin_add_overflow(total, weights[i], &total)) total = std::numeric_limits<int>::max(); // still a draw
        if (NextInt(total) < weights[i]) chosen = static_cast<int>(i);
    }
    return chosen;
}

} // namespace vettle

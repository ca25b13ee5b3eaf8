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

std::int64_t PcgRandom::NextBelow(std::int64_t bound) {
    if (bound <= std::numeric_limits<int>::max()) return NextInt(static_cast<int>(std::max<std::int64_t>(bound, 0)));
    return static_cast<std::int64_t>(static_cast<unsigned __int128>(bound) * NextUInt32() >> 32);
}

Fix64 PcgRandom::NextFix64() { return Fix64::FromRaw(NextUInt32()); }

int PcgRandom::NextIndex(std::span<const int> weights) {
    int chosen = -1;
    std::int64_t total = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] < 1) {
            NextUInt32();
            continue;
        }
        total += weights[i];
        if (NextBelow(total) < weights[i]) chosen = static_cast<int>(i);
    }
    return chosen;
}

} // namespace vettle

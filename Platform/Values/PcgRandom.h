#pragma once

#include "Platform/Values/Fix64.h"

namespace vettle {

struct EpochTime;

// The random generator of all game rules. Client and server must draw the same numbers, so changing the order of draws
// changes the game's behaviour.
class PcgRandom {
public:
    PcgRandom() = default; // with state 0, for a generator that is then read from saved data
    explicit PcgRandom(std::uint64_t seed);
    explicit PcgRandom(EpochTime seed);

    std::uint32_t NextUInt32();
    int NextInt();          // not negative
    int NextInt(int bound); // from 0 to below the bound; throws if the bound is not positive
    // Like `NextInt(bound)`, for bounds that may exceed 32 bits. It always draws once, so not every number can occur
    // with a large bound.
    std::int64_t NextBelow(std::int64_t bound);
    Fix64 NextFix64(); // from 0 to below 1
    // Returns a random index; weights are relative probabilities. Returns -1 if no weight is positive. Draws once for
    // each weight.
    int NextIndex(std::span<const int> weights);

    std::uint64_t State() const { return _state; }
    bool operator==(const PcgRandom&) const = default;

private:
    friend struct Description;

    std::uint64_t _state = 0;
};

} // namespace vettle

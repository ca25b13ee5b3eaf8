#pragma once

#include "Platform/Values/Fix64.h"

namespace vettle {

struct EpochTime;

// The generator of all rules. Client and server draw the same numbers from it, so the order of draws is behaviour.
class PcgRandom {
public:
    PcgRandom() = default; // the generator whose state is 0, as one that is about to be read
    explicit PcgRandom(std::uint64_t seed);
    explicit PcgRandom(EpochTime seed);

    std::uint32_t NextUInt32();
    int NextInt();          // not negative
    int NextInt(int bound); // from 0 to below the bound, which must be positive
    // The same for a sum that may not fit. One draw, as ever, so the steps are coarse then.
    std::int64_t NextBelow(std::int64_t bound);
    Fix64 NextFix64(); // from 0 to below 1
    // An index, chosen as often as its weight says; -1 if no weight is positive. One draw for each weight.
    int NextIndex(std::span<const int> weights);

    std::uint64_t State() const { return _state; }
    bool operator==(const PcgRandom&) const = default;

private:
    friend struct Description;

    std::uint64_t _state = 0;
};

} // namespace vettle

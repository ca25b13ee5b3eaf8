// Chooses one of several entries at random. A higher weight makes an entry more likely; a weight below 1 excludes it.
// Each choice draws one random number. Client and server must choose the same entry, so the order of the entries
// matters.
#pragma once

#include "Platform/Records/TypeOf.h"

namespace vettle {

class WeightedPick {
public:
    // For rows with a `dropWeight`. Throws, without drawing a number, if no weight is positive.
    template <std::ranges::range Entries> static const auto& From(const Entries& entries, PcgRandom& random) {
        return From(entries, &std::ranges::range_value_t<Entries>::dropWeight, random);
    }
    // For any entries: `weight` is a member or a function of an entry.
    template <std::ranges::range Entries, class Weight>
    static const auto& From(const Entries& entries, Weight weight, PcgRandom& random) {
        const std::int64_t total = GetTotalWeight(entries, weight);
        if (total < 1) ThrowNothingToPick(TypeName<std::ranges::range_value_t<Entries>>());
        std::int64_t rest = random.NextBelow(total);
        auto picked = std::ranges::begin(entries);
        while ((rest -= std::max(0, std::invoke(weight, *picked))) >= 0) ++picked;
        return *picked;
    }

    template <std::ranges::range Entries> static std::int64_t GetTotalWeight(const Entries& entries) {
        return GetTotalWeight(entries, &std::ranges::range_value_t<Entries>::dropWeight);
    }
    template <std::ranges::range Entries, class Weight>
    static std::int64_t GetTotalWeight(const Entries& entries, Weight weight) {
        std::int64_t total = 0;
        for (const auto& entry : entries) total += std::max(0, std::invoke(weight, entry));
        return total;
    }

private:
    [[noreturn]] static void ThrowNothingToPick(const std::string& entry);
};

} // namespace vettle

#pragma once

namespace vettle {

class PlayerModelBase;

struct Migration {
    int from = 0; // to the version after it
    void (*step)(PlayerModelBase& player) = nullptr;
};

// The versions of a stored player that can still be read, and the way from each to the next.
struct SchemaVersions {
    int min = 1, max = 1;
    std::span<const Migration> steps;

    constexpr bool IsComplete() const { // for a static_assert beside the table
        if (min < 1 || max < min || std::ssize(steps) != max - min) return false;
        for (int version = min; version < max; ++version)
            if (steps[static_cast<std::size_t>(version - min)].from != version) return false;
        return true;
    }
    constexpr bool Supports(int version) const { return min <= version && version <= max; }
    void Migrate(PlayerModelBase& player, int version) const; // throws what a step throws, with the versions before it
};

} // namespace vettle

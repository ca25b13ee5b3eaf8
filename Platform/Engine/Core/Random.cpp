#include "Platform/Engine/Core/Random.h"

namespace vettle {

// SplitMix64. The distributions of the standard library would give other numbers on other platforms.
std::uint32_t Random::Next() {
    _state += 0x9E3779B97F4A7C15u;
    std::uint64_t mixed = _state;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBu;
    return static_cast<std::uint32_t>((mixed ^ (mixed >> 31)) >> 32);
}

float Random::Range(float from, float to) {
    constexpr std::uint32_t kSteps = (1u << 24) - 1; // a float can represent each of them
    const float share = static_cast<float>(Next() >> 8) / static_cast<float>(kSteps);
    return std::lerp(from, to, share);
}

std::int32_t Random::Range(std::int32_t from, std::int32_t end) {
    if (from == end) return from;
    const std::int64_t length = std::int64_t{end} - from;
    const auto count = static_cast<std::uint64_t>(std::abs(length));
    const auto offset = static_cast<std::int64_t>(Next() * count >> 32);
    return static_cast<std::int32_t>(from + (length > 0 ? offset : -offset));
}

} // namespace vettle

// The game's shared random generator. Battles depend on its sequence, so nothing else may use it.
#pragma once

namespace vettle {

class Random {
public:
    explicit Random(std::int32_t seed = 0) { Seed(seed); }

    void Seed(std::int32_t seed) { _state = static_cast<std::uint32_t>(seed); }
    float Value() { return Range(0.0f, 1.0f); }
    float Range(float from, float to);                       // both ends included
    std::int32_t Range(std::int32_t from, std::int32_t end); // `end` is excluded, unless it equals `from`

private:
    std::uint32_t Next();

    std::uint64_t _state = 0;
};

} // namespace vettle

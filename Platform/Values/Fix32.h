#pragma once

namespace vettle {

// A number with 16 fractional bits, the format of some configuration tables. Convert it to `Fix64` or float to
// calculate.
struct Fix32 {
    std::int32_t raw = 0;

    static constexpr Fix32 FromRaw(std::int32_t raw) { return Fix32{raw}; }
    static constexpr Fix32 FromInt(int value) {
        return {static_cast<std::int32_t>(static_cast<std::uint32_t>(value) << 16)};
    }
    constexpr float ToFloat() const { return static_cast<float>(raw) / 65536.0f; }

    constexpr auto operator<=>(const Fix32&) const = default;
};

} // namespace vettle

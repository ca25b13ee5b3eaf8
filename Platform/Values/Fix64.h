#pragma once

#include "Platform/Values/Fix32.h"

namespace vettle {

// A number with 32 fractional bits. Client and server must calculate exactly the same bits, so the rounding of each
// operation is defined, and overflow wraps.
struct Fix64 {
    std::int64_t raw = 0;

    constexpr Fix64() = default;
    constexpr Fix64(int value) : raw(static_cast<std::int64_t>(value) * kOne) {}
    Fix64(double) = delete; // the caller decides how to round
    constexpr Fix64(Fix32 value) : raw(static_cast<std::int64_t>(value.raw) * 65536) {}
    static constexpr Fix64 FromRaw(std::int64_t raw) {
        Fix64 value;
        value.raw = raw;
        return value;
    }
    static constexpr Fix64 Ratio(int numerator, int denominator) { return Fix64(numerator) / Fix64(denominator); }
    static Fix64 FromFloat(float value); // truncated toward zero

    constexpr int FloorToInt() const { return static_cast<int>(raw >> 32); }
    constexpr int CeilToInt() const { return Wrap(Bits(raw) + Bits(kOne - 1)).FloorToInt(); }
    constexpr int RoundToInt() const { return Wrap(Bits(raw) + Bits(kHalf)).FloorToInt(); } // halves are rounded up
    constexpr Fix64 Round() const { return Wrap((Bits(raw) + Bits(kHalf)) & ~Bits(kOne - 1)); }
    float ToFloat() const { return static_cast<float>(static_cast<double>(raw) / 4294967296.0); }
    double ToDouble() const { return static_cast<double>(raw) / 4294967296.0; }

    constexpr Fix64 operator-() const { return Wrap(0 - Bits(raw)); }
    constexpr Fix64 operator+(Fix64 other) const { return Wrap(Bits(raw) + Bits(other.raw)); }
    constexpr Fix64 operator-(Fix64 other) const { return Wrap(Bits(raw) - Bits(other.raw)); }
    constexpr Fix64 operator*(Fix64 other) const { // rounded toward minus infinity
        return FromRaw(static_cast<std::int64_t>((static_cast<__int128>(raw) * other.raw) >> 32));
    }
    // Rounded toward zero; the largest number on overflow and on division by zero.
    constexpr Fix64 operator/(Fix64 other) const {
        const std::uint64_t dividend = Magnitude(raw), divisor = Magnitude(other.raw);
        if (dividend >> 32 >= divisor) return FromRaw(std::numeric_limits<std::int64_t>::max());
        const auto quotient = static_cast<std::uint64_t>((static_cast<unsigned __int128>(dividend) << 32) / divisor);
        return Wrap((raw < 0) == (other.raw < 0) ? quotient : 0 - quotient);
    }
    constexpr Fix64 operator*(int factor) const { return Wrap(Bits(raw) * Bits(factor)); }
    constexpr Fix64 operator/(int divisor) const; // rounded toward zero
    friend constexpr Fix64 operator*(int factor, Fix64 value) { return value * factor; }
    friend constexpr Fix64 operator+(int a, Fix64 b) { return Fix64(a) + b; }
    friend constexpr Fix64 operator-(int a, Fix64 b) { return Fix64(a) - b; }
    constexpr Fix64 operator+(int other) const { return *this + Fix64(other); }
    constexpr Fix64 operator-(int other) const { return *this - Fix64(other); }
    template <class Other> constexpr Fix64& operator+=(Other other) { return *this = *this + other; }
    template <class Other> constexpr Fix64& operator-=(Other other) { return *this = *this - other; }
    template <class Other> constexpr Fix64& operator*=(Other other) { return *this = *this * other; }
    template <class Other> constexpr Fix64& operator/=(Other other) { return *this = *this / other; }

    constexpr auto operator<=>(const Fix64&) const = default;

private:
    static constexpr std::int64_t kOne = std::int64_t{1} << 32, kHalf = kOne / 2;
    static constexpr std::uint64_t Bits(std::int64_t value) { return static_cast<std::uint64_t>(value); }
    static constexpr std::uint64_t Magnitude(std::int64_t value) { return value < 0 ? 0 - Bits(value) : Bits(value); }
    static constexpr Fix64 Wrap(std::uint64_t bits) { return FromRaw(static_cast<std::int64_t>(bits)); }
};

constexpr Fix64 Fix64::operator/(int divisor) const {
    if (divisor == 0) throw std::domain_error("a fixed-point number was divided by the integer 0");
    return divisor == -1 ? -*this : FromRaw(raw / divisor);
}

constexpr Fix64 Clamp(Fix64 value, Fix64 low, Fix64 high) { return value > high ? high : value <= low ? low : value; }
constexpr Fix64 Clamp01(Fix64 value) { return Clamp(value, 0, 1); }

// These use only integers, so every machine calculates the same bits.
Fix64 Sqrt(Fix64 value);            // rounded down; 0 for a negative number
Fix64 Exp(Fix64 value);             // the largest number on overflow
Fix64 Log(Fix64 value);             // throws unless the number is positive
Fix64 Pow(Fix64 base, Fix64 power); // 0 unless the base is positive; 1 if the power is 0
std::string ToText(Fix64 value);    // decimal, without trailing zeros
std::optional<Fix64> ParseFix64(std::string_view text);

} // namespace vettle

// Conversions from floating point to integers. Values outside the range become its limit, and NaN becomes 0.
#pragma once

namespace vettle {

template <std::integral T> T Saturated(double number) {
    if (std::isnan(number)) return 0;
    if (number <= static_cast<double>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
    if (number >= static_cast<double>(std::numeric_limits<T>::max())) return std::numeric_limits<T>::max();
    return static_cast<T>(number);
}

template <std::integral T = int> T Truncated(double number) { return Saturated<T>(number); }
template <std::integral T = int> T RoundedHalfToEven(double number) { return Saturated<T>(std::nearbyint(number)); }
template <std::integral T = int> T RoundedHalfUp(double number) { return Saturated<T>(std::floor(number + 0.5)); }

} // namespace vettle

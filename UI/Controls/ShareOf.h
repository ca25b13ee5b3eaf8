#pragma once

namespace vettle {

// The fill of a progress bar, from 0 to 1. The bar is full if nothing is needed.
inline float ShareOf(double done, double needed) {
    return needed > 0 ? static_cast<float>(std::clamp(done / needed, 0.0, 1.0)) : 1;
}

} // namespace vettle

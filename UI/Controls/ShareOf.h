#pragma once

namespace vettle {

// How full a bar is. Where nothing more is needed, it is full.
inline float ShareOf(double done, double needed) {
    return needed > 0 ? static_cast<float>(std::clamp(done / needed, 0.0, 1.0)) : 1;
}

} // namespace vettle

// Environment variables make random tests run longer or with another seed:
//     VETTLE_STEPS=10000 VETTLE_SEED=71 build/game/AppTests --gtest_filter='*Restless*'
#pragma once

namespace vettle {

inline int GetTestOption(const char* variable, int defaultValue) {
    const char* const value = std::getenv(variable);
    return value ? std::atoi(value) : defaultValue;
}

} // namespace vettle

// Environment variables make random tests run longer or with another seed:
//     VETTLE_STEPS=10000 VETTLE_SEED=71 build/tests/AppTests --gtest_filter='*Restless*'
#pragma once

namespace vettle {

inline int AskedFor(const char* variable, int usual) {
    const char* const asked = std::getenv(variable);
    return asked ? std::atoi(asked) : usual;
}

} // namespace vettle

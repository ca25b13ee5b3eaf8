#include "Platform/Engine/Core/Numbers.h"

#include "Platform/Engine/Core/Random.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(NumbersTest, RoundsByEachRuleWithinTheLimits) {
    struct Case {
        double number;
        int truncated, halfToEven, halfUp;
    };
    constexpr int kMax = std::numeric_limits<int>::max(), kMin = std::numeric_limits<int>::min();
    for (const Case& c : {Case{2.5, 2, 2, 3}, Case{3.5, 3, 4, 4}, Case{-2.5, -2, -2, -2}, Case{-1.6, -1, -2, -2},
                          Case{1e300, kMax, kMax, kMax}, Case{-INFINITY, kMin, kMin, kMin}, Case{NAN, 0, 0, 0}}) {
        SCOPED_TRACE(c.number);
        EXPECT_EQ(Truncated(c.number), c.truncated);
        EXPECT_EQ(RoundedHalfToEven(c.number), c.halfToEven);
        EXPECT_EQ(RoundedHalfUp(c.number), c.halfUp);
    }
    EXPECT_EQ(Truncated<std::int64_t>(1e300), std::numeric_limits<std::int64_t>::max());
}

TEST(RandomTest, SameSeedGivesTheSameNumbers) {
    Random random(42), again(42), other(43);
    std::set<int> drawn;
    bool differs = false;
    for (int i = 0; i < 1000; ++i) {
        const int number = random.Range(-2, 3);
        drawn.insert(number);
        EXPECT_EQ(again.Range(-2, 3), number);
        differs |= other.Range(-2, 3) != number;
        const float value = random.Value();
        EXPECT_TRUE(value >= 0 && value <= 1);
        EXPECT_EQ(again.Value(), value);
        other.Value();
    }
    EXPECT_EQ(drawn, (std::set{-2, -1, 0, 1, 2})); // the end of the range is excluded
    EXPECT_TRUE(differs);
    EXPECT_EQ(random.Range(7, 7), 7);
}

} // namespace
} // namespace vettle

#include "Platform/Values/Fix64.h"
#include "Platform/Values/PcgRandom.h"

#include <gtest/gtest.h>

namespace vettle {

constexpr std::int64_t kOne = std::int64_t{1} << 32;
constexpr std::int64_t kLargest = std::numeric_limits<std::int64_t>::max();

TEST(Fix64, EachOperationHasItsOwnRounding) {
    struct Case {
        const char* name;
        Fix64 result;
        std::int64_t raw;
    };
    const Fix64 least = Fix64::FromRaw(1);
    for (const Case& c : {
             Case{"a product goes down", -least * Fix64::FromRaw(kOne / 2), -1},
             Case{"a quotient goes toward zero", Fix64(-1) / 3, -kOne / 3},
             Case{"by zero", Fix64(-5) / Fix64(0), kLargest},
             Case{"too large a quotient", Fix64(-100'000) / Fix64::FromRaw(-1), kLargest},
             Case{"the largest that fits", Fix64(1) / Fix64::FromRaw(3), 6148914691236517205},
             Case{"by an integer, toward zero", Fix64::FromRaw(-7) / 2, -3},
             Case{"a sum wraps", Fix64::FromRaw(kLargest) + least, std::numeric_limits<std::int64_t>::min()},
             Case{"halves go up", Fix64::FromRaw(-kOne / 2).Round(), 0},
             Case{"swapped bounds: the upper one wins", Clamp(Fix64(1), Fix64(1), Fix64(0)), 0},
             Case{"a wider number", Fix64(Fix32{0x18000}), kOne * 3 / 2},
         }) {
        EXPECT_EQ(c.result.raw, c.raw) << c.name;
    }
    const Fix64 number = Fix64::FromRaw(-kOne * 5 / 2); // -2.5
    EXPECT_EQ(number.FloorToInt(), -3);
    EXPECT_EQ(number.CeilToInt(), -2);
    EXPECT_EQ(number.RoundToInt(), -2);
}

TEST(Fix64, FunctionsDifferByAtMostTheLastBit) {
    for (double x = 1e-8; x < 2e9; x *= 1.37) {
        const Fix64 value = Fix64::FromRaw(static_cast<std::int64_t>(x * kOne));
        const double exact = value.ToDouble();
        SCOPED_TRACE(exact);
        const __int128 root = Sqrt(value).raw, square = static_cast<__int128>(value.raw) << 32;
        EXPECT_TRUE(root * root <= square && square < (root + 1) * (root + 1));
        EXPECT_NEAR(static_cast<double>(Log(value).raw), std::log(exact) * kOne, 1);
        if (exact > 20) continue;
        const double power = std::exp(exact) * kOne;
        EXPECT_NEAR(static_cast<double>(Exp(value).raw), power, std::max(1.0, power * 1e-15));
        EXPECT_NEAR(static_cast<double>(Exp(-value).raw), std::exp(-exact) * kOne, 1);
    }
    EXPECT_EQ(Pow(Fix64(1), Fix64::FromRaw(12345)), Fix64(1));
    EXPECT_NEAR(Pow(Fix64(2), Fix64(10)).ToDouble(), 1024, 1e-5);
    EXPECT_EQ(Exp(Fix64(30)).raw, kLargest);
}

TEST(Fix64, TextFormCanBeReadBack) {
    for (const char* text : {"0", "1.5", "-0.25", "-2147483648", "2147483647.9999999998", "0.0000000002"})
        EXPECT_EQ(ToText(ParseFix64(text).value()), text);
    EXPECT_EQ(ParseFix64("0.1")->raw, 429496730); // the nearest value
    for (const char* text : {"", "-", ".5", "1.", "1,5", "2147483648", "1e3"}) EXPECT_FALSE(ParseFix64(text)) << text;
}

// The server must draw the same numbers, so these must never change.
TEST(PcgRandom, SameSeedAlwaysGivesTheSameNumbers) {
    PcgRandom random(42);
    for (const std::uint32_t expected : {0xC2F57BD6u, 0x6B07C4A9u, 0x72B7B29Bu})
        EXPECT_EQ(random.NextUInt32(), expected);

    random = PcgRandom(42);
    std::vector<int> drawn(8);
    std::ranges::generate(drawn, [&] { return random.NextInt(100); });
    EXPECT_EQ(drawn, (std::vector<int>{63, 4, 17, 77, 78, 73, 50, 35}));

    random = PcgRandom(42);
    const std::vector<int> weights{1, 0, 3, 6};
    std::ranges::generate(drawn, [&] { return random.NextIndex(weights); });
    EXPECT_EQ(drawn, (std::vector<int>{2, 3, 3, 2, 3, 3, 3, 2}));
    EXPECT_THROW(random.NextInt(0), std::invalid_argument);
}

} // namespace vettle

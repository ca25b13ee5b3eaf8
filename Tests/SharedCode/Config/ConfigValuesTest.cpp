#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Config/WeightedPick.h"

#include <gtest/gtest.h>

namespace vettle {

struct Weighted {
    char name;
    int dropWeight;
};

TEST(WeightedPick, ChoosesEntriesByWeight) {
    const std::vector<Weighted> entries{{'a', 0}, {'b', 3}, {'c', -5}, {'d', 1}};
    PcgRandom random(7), draws(7);
    for (int i = 0; i < 40; ++i) {
        const int draw = draws.NextInt(4);
        EXPECT_EQ(WeightedPick::From(entries, random).name, draw < 3 ? 'b' : 'd');
    }
    EXPECT_EQ(random, draws); // each choice has drawn one number
}

TEST(WeightedPick, AcceptsWeightsWithALargeSum) {
    const std::vector<Weighted> entries{{'a', 2'000'000'000}, {'b', 2'000'000'000}};
    PcgRandom random(7);
    int first = 0;
    for (int i = 0; i < 1'000; ++i) first += WeightedPick::From(entries, random).name == 'a';
    EXPECT_NEAR(first, 500, 60);
    const std::array weights{2'000'000'000, 2'000'000'000};
    int second = 0;
    for (int i = 0; i < 1'000; ++i) second += random.NextIndex(weights);
    EXPECT_NEAR(second, 500, 60);
}

TEST(WeightedPick, RefusesEntriesWithoutWeightAndDrawsNothing) {
    PcgRandom random(7);
    EXPECT_THROW(WeightedPick::From(std::vector<Weighted>{{'a', 0}}, random), std::logic_error);
    EXPECT_EQ(random, PcgRandom(7));
}

TEST(NumericRange, IncludesBothEnds) {
    const NumericRange range(1, 3);
    EXPECT_TRUE(range.Contains(1) && range.Contains(3));
    EXPECT_FALSE(range.Contains(0) || range.Contains(4));
    EXPECT_TRUE(range.IsIntersects({3, 8}) && range.IsIntersects({-2, 1}));
    EXPECT_FALSE(range.IsIntersects({4, 8}) || range.IsIntersects({-2, 0}));
    EXPECT_EQ(ToText(range), "1..3");
    EXPECT_THROW(NumericRange(6, 5), std::invalid_argument);
}

TEST(StringIds, AllowOnlyValidCharacters) {
    for (const char* id : {"_a", "skeleton-1.b/c\\d"}) EXPECT_EQ(FindStringIdError(id), "") << id;
    EXPECT_EQ(FindStringIdError(""), "This field must have a value.");
    for (const char* id : {"1a", "-a", "a b", "a\n"})
        EXPECT_EQ(FindStringIdError(id), "This field may only contain a-z, A-Z, 0-9, -, and _.") << id;
}

} // namespace vettle
